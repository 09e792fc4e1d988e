#include "engine/paint/StampSet.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/paint/Drawing.h"
#include "engine/paint/FontFace.h"

namespace engine {

namespace {

constexpr int SmallestFullHeight = 4096;  // px
constexpr size_t FirstEntries = 1024;

/// Where a polygon covers pixels, from 0 to 255.
struct Covered {
    int left, top, width, height;
    std::vector<uint8_t> pixels;
};

Covered Cover(FT_Library drawer, const std::vector<Vec2>& points) {
    Vec2 low = points[0], high = low;
    for (Vec2 point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    Covered result{static_cast<int>(low.x), static_cast<int>(low.y), 0, 0, {}};
    result.width = static_cast<int>(std::ceil(high.x)) - result.left;
    result.height = static_cast<int>(std::ceil(high.y)) - result.top;
    result.pixels.resize(static_cast<size_t>(result.width) * static_cast<size_t>(result.height));

    std::vector<FT_Vector> corners;
    for (Vec2 point : points)
        corners.push_back({std::lround(point.x * 64) - result.left * 64, std::lround(point.y * 64) - result.top * 64});
    std::vector<char> tags(corners.size(), FT_CURVE_TAG_ON);
    short end = static_cast<short>(corners.size() - 1);
    FT_Outline outline{1, static_cast<short>(corners.size()), corners.data(), tags.data(), &end, FT_OUTLINE_NONE};
    FT_Bitmap bitmap{};
    bitmap.rows = static_cast<unsigned>(result.height);
    bitmap.width = static_cast<unsigned>(result.width);
    bitmap.pitch = -result.width;  // the first row has the smallest y, as it points down here
    bitmap.buffer = result.pixels.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(drawer, &outline, &bitmap);
    return result;
}

/// Stretches what lies between two borders.
float Stretch(float position, float length, float border, float newLength, float newBorder) {
    if (position <= border) return position * newBorder / border;
    if (position >= length - border) return newLength - (length - position) * newBorder / border;
    return newBorder + (position - border) * (newLength - 2 * newBorder) / (length - 2 * border);
}

struct Tone {
    unsigned parts[4];  // red, green, blue and, always full, opacity: 0 to 255
    unsigned alpha;

    explicit Tone(const Color& color) : parts{Byte(color.r), Byte(color.g), Byte(color.b), 255}, alpha(Byte(color.a)) {}
    static unsigned Byte(float part) { return static_cast<unsigned>(std::lround(part * 255)); }

    uint32_t Over(uint32_t below, unsigned coverage) const {
        const unsigned share = (alpha * coverage + 127) / 255;
        uint32_t result = 0;
        for (int i = 0; i < 4; ++i) {
            result |= (parts[i] * share + (below >> i * 8 & 255) * (255 - share) + 127) / 255 << i * 8;
        }
        return result;
    }
};

}  // namespace

StampSet::StampSet() : entries(FirstEntries), fullHeight(SmallestFullHeight), drawer(StartFreeType()) {}

void StampSet::StartFrame() {
    if (isFresh) {  // twice of what a single screen needs must fit, or each frame would start afresh
        fullHeight = std::max(SmallestFullHeight, atlas.Height() * 2);
        isFresh = false;
    }
    if (atlas.Height() < fullHeight) return;
    atlas.Clear();
    entries.assign(FirstEntries, {});
    used = 0;
    isFresh = true;
    ++edition;
}

StampSet::Entry& StampSet::Find(uint64_t key) {
    const size_t mask = entries.size() - 1;
    size_t i = key * 0x9E3779B97F4A7C15 >> 32 & mask;
    while (entries[i].key && entries[i].key != key) i = (i + 1) & mask;
    return entries[i];
}

Stamp StampSet::Keep(uint64_t key, const Stamp& stamp) {
    if (++used * 2 > entries.size()) {
        const std::vector<Entry> old = std::exchange(entries, std::vector<Entry>(entries.size() * 2));
        for (const Entry& entry : old) {
            if (entry.key) Find(entry.key) = entry;
        }
    }
    Find(key) = {key, stamp};
    return stamp;
}

Stamp StampSet::Letter(const FontFace& face, unsigned glyph, int size, int shift) {
    const uint64_t key = uint64_t{1} << 63 | uint64_t{face.Number()} << 40 | uint64_t{glyph} << 24 |
                         static_cast<uint64_t>(size) << 2 | static_cast<uint64_t>(shift);
    const Entry& known = Find(key);
    if (known.key) return known.stamp;

    const Coverage coverage = face.Draw(glyph, size, shift * 64 / Shifts);
    if (coverage.pixels.empty()) return Keep(key, {});
    const Atlas::Spot spot = atlas.Add(coverage.width, coverage.height);
    const uint8_t* from = coverage.pixels.data();
    for (int row = 0; row < coverage.height; ++row) {
        uint32_t* const to = atlas.Row(spot, row);
        for (int x = 0; x < coverage.width; ++x) to[x] = *from++ * 0x01010101u;
    }
    return Keep(key, {static_cast<int16_t>(coverage.left), static_cast<int16_t>(coverage.top),
                      static_cast<int16_t>(coverage.width), static_cast<int16_t>(coverage.height),
                      static_cast<uint16_t>(spot.x), static_cast<uint16_t>(spot.y)});
}

Stamp StampSet::Of(const Drawing& drawing, int width, int height, float scale) {
    const int largest = std::max(width, height);
    if (largest > Atlas::Width - 1) {
        const float share = static_cast<float>(Atlas::Width - 1) / static_cast<float>(largest);
        return Of(drawing, std::max(1, static_cast<int>(static_cast<float>(width) * share)),
                  std::max(1, static_cast<int>(static_cast<float>(height) * share)), scale * share);
    }
    const int border = static_cast<int>(std::lround(drawing.border * scale));
    const uint64_t key = uint64_t{1} << 62 | static_cast<uint64_t>(border) << 40 | uint64_t{drawing.number} << 24 |
                         static_cast<uint64_t>(width) << 12 | static_cast<uint64_t>(height);
    const Entry& known = Find(key);
    if (known.key) return known.stamp;

    const Vec2 size(width, height);
    const auto place = [&](Vec2 point) {
        if (border == 0) return Vec2(point.x * size.x / drawing.size.x, point.y * size.y / drawing.size.y);
        const float newBorder = static_cast<float>(border);
        return Vec2(Stretch(point.x, drawing.size.x, drawing.border, size.x, newBorder),
                    Stretch(point.y, drawing.size.y, drawing.border, size.y, newBorder));
    };
    const Atlas::Spot spot = atlas.Add(width, height);
    std::vector<Vec2> points;
    for (const Drawing::Polygon& polygon : drawing.polygons) {
        points.clear();
        for (Vec2 point : polygon.points) points.push_back(place(point));
        const Covered covered = Cover(drawer.get(), points);
        const Tone tone(polygon.color);
        const uint8_t* from = covered.pixels.data();
        for (int row = 0; row < covered.height; ++row) {
            uint32_t* const to = atlas.Row(spot, covered.top + row) + covered.left;
            for (int x = 0; x < covered.width; ++x, ++from) {
                if (*from) to[x] = tone.Over(to[x], *from);
            }
        }
    }
    return Keep(key, {0, 0, static_cast<int16_t>(width), static_cast<int16_t>(height), static_cast<uint16_t>(spot.x),
                      static_cast<uint16_t>(spot.y)});
}

}  // namespace engine
