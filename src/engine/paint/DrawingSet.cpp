/*
 * Turns the files under "drawings" into polygons with their colours already looked up. ReadFile
 * has the data layer fill the plain structs, then ReadDrawing decodes the shape of each drawing
 * and resolves its tones. A drawing can build on one that was read before it, so the order within
 * a file matters. Mistakes are gathered over a whole file and thrown together at its end.
 */
#include "engine/paint/DrawingSet.h"

#include <algorithm>
#include <charconv>

#include "engine/data/Describe.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

struct ToneData {
    std::string FIELD(tone);  // one letter
    Color FIELD(color);
};

struct DrawingData {
    std::string FIELD(name);
    std::string FIELD(on);               // another drawing of this file that this one is drawn over
    float FIELD(border, 0);              // what lies within it keeps its size while the middle is stretched
    std::vector<ToneData> FIELD(tones);  // come before those of the file
    std::string FIELD(shape);
};

struct DrawingFileData {
    float FIELD(width, 24);
    float FIELD(height, 24);
    std::vector<ToneData> FIELD(tones);
    std::vector<DrawingData> FIELD(drawings);
};

// a to z are 0 to 25 and A to Z are 26 to 51, so "y" is the far edge of a drawing of the default
// size 24.
int Coordinate(char letter) {
    if (letter >= 'a' && letter <= 'z') return letter - 'a';
    if (letter >= 'A' && letter <= 'Z') return letter - 'A' + 26;
    return -1;
}

const Color* FindTone(char tone, const std::vector<ToneData>& tones) {
    for (const ToneData& each : tones) {
        // An empty tone has a zero character here, which matches nothing because ReadDrawing skips
        // polygons without a tone.
        if (each.tone[0] == tone) return &each.color;
    }
    return nullptr;
}

/// Takes a letter or, in large drawings, a number with the comma behind it. -1: neither.
int TakeCoordinate(std::string_view& text, bool isNumber) {
    int number = -1;
    size_t length = text.empty() ? 0 : 1;
    if (isNumber) {
        // Without a comma the rest of the text is taken. For an empty text size() - 1 wraps round
        // to the largest value and the 1 added brings the length back to 0. From "12,7" this takes
        // three characters and leaves "7".
        length = std::min(text.find(','), text.size() - 1) + 1;
        // Stops at the comma, and leaves the -1 in place when there is no number.
        std::from_chars(text.data(), text.data() + length, number);
    } else if (length > 0) {
        number = Coordinate(text[0]);
    }
    text.remove_prefix(length);
    return number;
}

/// Three corners or more, after the letter of a tone if there is one too many.
bool ReadPolygon(std::string_view text, Vec2 size, Drawing::Polygon& polygon) {
    const bool hasNumbers = text.find(',') != std::string_view::npos;
    // Numbers never begin with a letter, so a letter in front is the tone. Written in letters,
    // points take two each, so an odd count shows the tone: "raaayyy" is tone "r" with the points
    // (0, 0), (0, 24) and (24, 24).
    if (hasNumbers ? Coordinate(text[0]) >= 0 : text.size() % 2 == 1) {
        polygon.tone = text[0];
        text.remove_prefix(1);
    }
    while (!text.empty()) {
        const float x = static_cast<float>(TakeCoordinate(text, hasNumbers));
        const float y = static_cast<float>(TakeCoordinate(text, hasNumbers));
        // A missing y comes back as -1 and is refused here as well. Points on the far edges are
        // allowed.
        if (x < 0 || y < 0 || x > size.x || y > size.y) return false;
        polygon.points.push_back({x, y});
    }
    return polygon.points.size() >= 3;
}

/// What is wrong with the drawing, or an empty text.
std::string ReadDrawing(const DrawingData& from, const DrawingFileData& file, const Drawing* base, Drawing& drawing) {
    if (!from.on.empty() && !base) return "\"" + from.on + "\" must come before the drawing that is drawn on it";
    // The copied polygons keep their tones, so the loop below colours them anew: the same shape
    // can take on other colours through the tones of this drawing.
    if (base) drawing.polygons = base->polygons;
    // Dots part the polygons. One at the very end is harmless, but two in a row enclose an empty
    // polygon, which is a mistake.
    for (std::string_view rest = from.shape; !rest.empty();) {
        const size_t end = rest.find('.');
        if (!ReadPolygon(rest.substr(0, end), drawing.size, drawing.polygons.emplace_back())) {
            return "\"" + std::string(rest.substr(0, end)) + "\" is no polygon in its bounds";
        }
        rest = end == std::string_view::npos ? std::string_view() : rest.substr(end + 1);
    }
    for (Drawing::Polygon& polygon : drawing.polygons) {
        // Without a tone the polygon stays in the default colour.
        if (!polygon.tone) continue;
        const Color* color = FindTone(polygon.tone, from.tones);
        if (!color) color = FindTone(polygon.tone, file.tones);
        if (!color) return std::string("no tone \"") + polygon.tone + "\"";
        polygon.color = *color;
    }
    return {};
}

}  // namespace

DrawingSet::DrawingSet(const Files& files) {
    for (const std::string& name : files.List("drawings")) ReadFile(files, name);
}

void DrawingSet::ReadFile(const Files& files, const std::string& name) {
    const std::string path = "drawings/" + name + ".json5";
    const Value data = files.Read(path);
    Reader reader(path);
    DrawingFileData file;
    TypeIo<DrawingFileData>::Read(data, file, reader);
    for (size_t i = 0; i < file.drawings.size(); ++i) {
        const DrawingData& each = file.drawings[i];
        Drawing drawing{
            name + "/" + each.name, static_cast<unsigned>(drawings.size()), {file.width, file.height}, each.border, {}};
        // Points into `drawings`, so it may only be used until the push_back below, which can move
        // them all. Only drawings of the same file are found, since the name is put in front.
        const Drawing* const base = each.on.empty() ? nullptr : Find(name + "/" + each.on);
        const std::string mistake = ReadDrawing(each, file, base, drawing);
        // Names the entry of the data that the mistake belongs to, and goes on to find those in
        // the others.
        if (!mistake.empty()) reader.Mistake((*data.Find("drawings")->AsList())[i], each.name + ": " + mistake);
        // Added even with a mistake: its number stays its index, and drawings that lie on it don't
        // report a missing base on top.
        drawings.push_back(std::move(drawing));
    }
    reader.ThrowMistakes();
}

const Drawing* DrawingSet::Find(std::string_view name) const {
    // Of two drawings with the same name the first one is found. The list grows only during
    // construction, so it doesn't move what is found later.
    for (const Drawing& drawing : drawings) {
        if (drawing.name == name) return &drawing;
    }
    return nullptr;
}

}  // namespace engine
