/*
 * Turns a line such as "bP30,240,30@0,0,0m" into parts with their sizes and places in metres. Read
 * takes the letters of shape and paint, the size, "@" and the foot, then the options that form the
 * part, and at last those that multiply it. A copying option works on all copies so far, so
 * several of them multiply one another. Letters only moves forward through the text, and what
 * doesn't fit ends the reading with an exception.
 */
#include "engine/render/models/PartText.h"

#include <charconv>
#include <stdexcept>
#include <string>

namespace engine {

namespace {

constexpr float Centimetre = 0.01f;
constexpr float UsualRounding = 3;  // cm

/// Takes letters and numbers from the front of a text; blanks don't count.
class Letters {
public:
    // Only looks at the text, which must outlive it.
    explicit Letters(std::string_view text) : text(text) {}

    bool AtEnd() {
        while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
        return text.empty();
    }
    char Take() {
        if (AtEnd()) throw std::invalid_argument("the part ends too early");
        const char letter = text.front();
        text.remove_prefix(1);
        return letter;
    }
    void Expect(char letter) {
        if (Take() != letter) throw std::invalid_argument(std::string("expected \"") + letter + "\"");
    }
    bool TakeIf(char letter) {
        if (AtEnd() || text.front() != letter) return false;
        text.remove_prefix(1);
        return true;
    }
    /// 0 where there is no number.
    float Number() {
        float number = 0;
        if (AtEnd()) return number;
        // On failure nothing is taken, so the next letter is left for whoever asks next.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error == std::errc()) text.remove_prefix(end - text.data());
        return number;
    }
    // What is missing at the end is 0: "50" gives (50, 0).
    Vec2 Two() {
        const float x = Number();
        return TakeIf(',') ? Vec2(x, Number()) : Vec2(x, 0);
    }
    Vec3 Three() {
        const Vec2 two = Two();
        return TakeIf(',') ? Vec3(two.x, two.y, Number()) : Vec3(two.x, two.y, 0);
    }

private:
    std::string_view text;
};

/// What an option of a part does to the copies there are so far.
template <class Copy>
void AddCopies(std::vector<Part>& parts, Copy copy) {
    // Counted beforehand, as the list grows in the loop: one call doubles it and doesn't copy its
    // own copies.
    const size_t count = parts.size();
    for (size_t i = 0; i < count; ++i) parts.push_back(copy(parts[i]));
}

void Repeat(std::vector<Part>& parts, int times, Vec3 step) {
    const std::vector<Part> first = parts;
    // The number includes the original: 3 with a step of 0.5 m adds copies at 0.5 and 1 m, while 1
    // or less adds none.
    for (int i = 1; i < times; ++i) {
        for (Part part : first) {
            part.place.origin += step * static_cast<float>(i);
            parts.push_back(part);
        }
    }
}

void MakeRing(std::vector<Part>& parts, int times) {
    const std::vector<Part> first = parts;
    for (int i = 1; i < times; ++i) {
        // The turn is about the model's upright axis, not the part's own; 4 gives 90, 180 and 270
        // degrees.
        const Matrix turn =
            Matrix::From({}, Quat::Euler(0, 360.0f * static_cast<float>(i) / static_cast<float>(times), 0));
        for (Part part : first) {
            part.place = turn * part.place;
            parts.push_back(part);
        }
    }
}

/// Turns an upright solid along the axis that its letter names, and says which it is.
Part::Shape ReadShape(char letter, Quat& lie, Vec3& size) {
    switch (letter) {
        case 'b':
            return Part::Shape::Box;
        case 'w':
            return Part::Shape::Wall;
        case 'q':
            return Part::Shape::Plate;
        case 'o':
            return Part::Shape::Ball;
        case 'u':
            return Part::Shape::Water;
        case 'c':
            return Part::Shape::Cylinder;
        case 'a':
            // The text gives the size of the lying cylinder, so the upright one needs its axes
            // swapped: 100,20,20 becomes 20,100,20 and is then laid along x.
            lie = Quat::Euler(0, 0, -90);
            size = {size.y, size.x, size.z};
            return Part::Shape::Cylinder;
        case 'd':
            lie = Quat::Euler(90, 0, 0);
            size = {size.x, size.z, size.y};
            return Part::Shape::Cylinder;
        default:
            throw std::invalid_argument(std::string("unknown shape \"") + letter + "\"");
    }
}

/// One option that forms the part; false where none follows.
bool ReadForm(Letters& letters, Part& part, Vec3& turn) {
    if (letters.TakeIf('r')) {
        part.rounding = letters.Number() * Centimetre;
    } else if (letters.TakeIf('t')) {
        part.top = letters.Two() * 0.01f;
    } else if (letters.TakeIf('s')) {
        part.shift = letters.Two() * Centimetre;
    } else if (letters.TakeIf('p')) {
        // Fills the fields of "t" and "s" with the units the other way round, lengths in top and
        // shares in shift. The first pair must be complete, as a comma has to follow it.
        part.top = letters.Two() * Centimetre;
        letters.Expect(',');
        part.shift = letters.Two() * 0.01f;
    } else if (letters.TakeIf('X')) {
        turn.x = letters.Number();
    } else if (letters.TakeIf('Y')) {
        turn.y = letters.Number();
    } else if (letters.TakeIf('Z')) {
        turn.z = letters.Number();
    } else {
        return false;
    }
    return true;
}

/// One option that adds copies.
void MakeCopies(Letters& letters, std::vector<Part>& parts) {
    const char option = letters.Take();
    switch (option) {
        case 'm':
            return AddCopies(parts, PartText::MirroredInX);
        case 'z':
            return AddCopies(parts, PartText::MirroredInZ);
        case 'n':
            // The second call also mirrors what the first one added, so one part becomes four.
            AddCopies(parts, PartText::MirroredInX);
            return AddCopies(parts, PartText::MirroredInZ);
        case 'k':
            return MakeRing(parts, static_cast<int>(letters.Number()));
        case '*': {
            const int times = static_cast<int>(letters.Number());
            letters.Expect(',');
            return Repeat(parts, times, letters.Three() * Centimetre);
        }
        default:
            throw std::invalid_argument(std::string("\"") + option +
                                        "\" is no option, or stands behind one that makes copies");
    }
}

}  // namespace

Part PartText::MirroredInX(Part part) {
    Matrix& place = part.place;
    // Mirrors the axes both in space and within the part, so that they remain a rotation instead
    // of a reflection. What the part then lacks is the mirroring of its own x, which only the
    // shift shows.
    place = {{place.right.x, -place.right.y, -place.right.z},
             {-place.up.x, place.up.y, place.up.z},
             {-place.forward.x, place.forward.y, place.forward.z},
             {-place.origin.x, place.origin.y, place.origin.z}};
    if (part.shape != Part::Shape::Wall) part.shift.x = -part.shift.x;  // there it tells of windows
    return part;
}

Part PartText::MirroredInZ(Part part) {
    Matrix& place = part.place;
    place = {{place.right.x, place.right.y, -place.right.z},
             {place.up.x, place.up.y, -place.up.z},
             {-place.forward.x, -place.forward.y, place.forward.z},
             {place.origin.x, place.origin.y, -place.origin.z}};
    // The second number of the shift runs along z.
    if (part.shape != Part::Shape::Wall) part.shift.y = -part.shift.y;
    return part;
}

std::vector<Part> PartText::Read(std::string_view text) {
    Letters letters(text);
    const char shape = letters.Take();
    Part part;
    part.paint = static_cast<unsigned char>(letters.Take());
    const Vec3 size = letters.Three() * Centimetre;
    letters.Expect('@');
    const Vec3 foot = letters.Three() * Centimetre;

    Quat lie;
    Vec3 upright = size;
    part.shape = ReadShape(shape, lie, upright);
    part.half = upright / 2;
    part.rounding =
        part.shape == Part::Shape::Box || part.shape == Part::Shape::Cylinder ? UsualRounding * Centimetre : 0;

    Vec3 turn;
    // Forming comes before copying because copies take over the part as it is then; MakeCopies
    // refuses a forming option behind it.
    while (ReadForm(letters, part, turn)) {
    }
    // Rounding can't exceed the smallest half size: the usual 3 cm become 2 cm on a box 4 cm
    // thick.
    part.rounding = std::fmin(part.rounding, std::fmin(part.half.x, std::fmin(part.half.y, part.half.z)));
    // The foot is the middle of the underside, so the centre lies half the height above it. A
    // cylinder is laid down first; the turns from the text follow, about the centre.
    part.place = Matrix::From(foot + Vec3(0, size.y / 2, 0), Quat::Euler(turn) * lie);

    std::vector<Part> parts{part};
    while (!letters.AtEnd()) MakeCopies(letters, parts);
    return parts;
}

}  // namespace engine
