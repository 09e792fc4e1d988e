/*
 * Turns the short forms of a place, a text or four numbers, into anchors, pivot, position and
 * size, one axis at a time. Data counts down from the top while the rectangle counts up, so the
 * sign of vertical distances is settled here. Records are read field by field.
 */
#include "engine/ui/layout/RectPlace.h"

#include <algorithm>
#include <array>
#include <sstream>

#include "engine/data/Value.h"

namespace engine {

namespace {

enum class Side { Low, Middle, High, Both };  // low: left or lower

struct Sides {
    Side horizontal = Side::Middle, vertical = Side::Middle;
    bool known = true;
};

Sides ReadSides(const std::string& word) {
    if (word == "fill") return {Side::Both, Side::Both};
    Sides sides;
    // Letters may come in any order, and an axis that none of them names stays in the middle: "T"
    // is the middle of the top edge.
    for (const char letter : word) {
        switch (letter) {
            case 'L':
                sides.horizontal = Side::Low;
                break;
            case 'R':
                sides.horizontal = Side::High;
                break;
            case 'W':
                sides.horizontal = Side::Both;
                break;
            case 'B':
                sides.vertical = Side::Low;
                break;
            case 'T':
                sides.vertical = Side::High;
                break;
            case 'H':
                sides.vertical = Side::Both;
                break;
            case 'C':
                break;
            default:
                sides.known = false;
        }
    }
    return sides;
}

/// `onwards` is 1 where data counts in the direction of the axis, else -1.
void PlaceAxis(RectPlace& place, float Vec2::*axis, Side side, float onwards, float distance, float length) {
    if (side == Side::Both) {  // `length` is the distance from the other side
        place.anchorMin.*axis = 0;
        place.anchorMax.*axis = 1;
        place.pivot.*axis = 0.5f;
        // Distances of 10 and 30 make the rectangle 40 shorter than the one above and move its
        // middle by 10 towards the side with the smaller distance.
        place.size.*axis = -distance - length;
        place.position.*axis = onwards * (distance - length) / 2;
        return;
    }
    const float share = side == Side::Low ? 0 : side == Side::Middle ? 0.5f : 1;
    place.anchorMin.*axis = place.anchorMax.*axis = place.pivot.*axis = share;
    place.size.*axis = length;
    // A distance from an edge leads inwards, so it is negative from the right or top: 24 from the
    // right is -24. From the middle it follows the direction of the data.
    place.position.*axis = distance * (side == Side::Low ? 1 : side == Side::High ? -1 : onwards);
}

void PlaceBy(const Sides& sides, const std::array<float, 4>& numbers, RectPlace& place) {
    PlaceAxis(place, &Vec2::x, sides.horizontal, 1, numbers[0], numbers[2]);
    PlaceAxis(place, &Vec2::y, sides.vertical, -1, numbers[1], numbers[3]);
}

}  // namespace

void TypeIo<RectPlace>::Read(const Value& from, RectPlace& to, Reader& reader) {
    std::array<float, 4> numbers{};
    if (const std::string* text = from.AsText()) {
        std::istringstream words(*text);
        std::string where, tooMuch;
        words >> where;
        for (float& number : numbers) words >> number;
        // Numbers left out at the end stay 0, so "fill" alone is complete. A word that is no
        // number stops the reading before the end, and a fifth number is too much; both are
        // mistakes.
        const bool isUnderstood = words.eof() || (words && !(words >> tooMuch));
        const Sides sides = ReadSides(where);
        if (!sides.known || !isUnderstood) {
            return reader.Mistake(from,
                                  "expected a place such as \"TR 24 24 320 56\" or \"fill\", found \"" + *text + "\"");
        }
        PlaceBy(sides, numbers, to);
    } else if (const Value::List* list = from.AsList()) {
        if (list->size() != 4 ||
            !std::all_of(list->begin(), list->end(), [](const Value& each) { return each.IsNumber(); })) {
            return reader.Mistake(from, "expected [x, y, width, height]");
        }
        for (size_t i = 0; i < 4; ++i) numbers[i] = static_cast<float>((*list)[i].Number());
        // The same as "TL": [32, 20, 48, 48] gives anchors and pivot (0, 1), position (32, -20)
        // and size (48, 48).
        PlaceBy({Side::Low, Side::High}, numbers, to);
    } else {
        ReadRecord(from, &to, DescriptionOf<RectPlace>(), reader);
    }
}

// Writes the full record, whichever form was read.
void TypeIo<RectPlace>::Write(const RectPlace& from, Value& to) { WriteRecord(&from, DescriptionOf<RectPlace>(), to); }

}  // namespace engine
