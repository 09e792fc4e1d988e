#include "engine/paint/StampSet.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/paint/FontFace.h"
#include "engine/paint/Drawing.h"

namespace engine {

namespace {

constexpr int SmallestFullHeight = 4096;  // px
constexpr size_t FirstEntries = 1024;

/// What the polygon covers of each pixel, from 0 to 255.
void Cover(FT_Library drawer, const std::vector<Vec2>& points, Vec2 scale, int width, int height, uint8_t* coverage) {
    std::vector<FT_Vector> corners;
    for (Vec2 point : points) corners.push_back({std::lround(point.x * scale.x * 64), std::lround(point.y * scale.y * 64)});
    std::vector<char> tags(corners.size(), FT_CURVE_TAG_ON);
    short end = static_cast<short>(corners.size() - 1);
    FT_Outline outline{1, static_cast<short>(corners.size()), corners.data(), tags.data(), &end, FT_OUTLINE_NONE};
    FT_Bitmap bitmap{};
    bitmap.rows = static_cast<unsigned>(height);
    bitmap.width = static_cast<unsigned>(width);
    bitmap.pitch = -width;  // the first row has the smallest y, as it points down here
    bitmap.buffer = coverage;
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(drawer, &outline, &bitmap);
}

struct Tone {
    unsigned parts[4];  // red, green, blue and, always full, opacity: 0 to 255
    unsigned alpha;

    explicit Tone(const Color& color)
        : parts{Byte(color.r), Byte(color.g), Byte(color.b), 255}, alpha(Byte(color.a)) {}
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

Stamp StampSet::Of(const Drawing& drawing, int width, int height) {
    const uint64_t key = uint64_t{1} << 62 | uint64_t{drawing.number} << 32 | static_cast<uint64_t>(width) << 16 |
                         static_cast<uint64_t>(height);
    const Entry& known = Find(key);
    if (known.key) return known.stamp;

    const Atlas::Spot spot = atlas.Add(width, height);
    const Vec2 scale{static_cast<float>(width) / drawing.size.x, static_cast<float>(height) / drawing.size.y};
    std::vector<uint8_t> coverage;
    for (const Drawing::Polygon& polygon : drawing.polygons) {
        coverage.assign(static_cast<size_t>(width) * static_cast<size_t>(height), 0);
        Cover(drawer.get(), polygon.points, scale, width, height, coverage.data());
        const Tone tone(polygon.color);
        const uint8_t* from = coverage.data();
        for (int row = 0; row < height; ++row) {
            uint32_t* const to = atlas.Row(spot, row);
            for (int x = 0; x < width; ++x, ++from) {
                if (*from) to[x] = tone.Over(to[x], *from);
            }
        }
    }
    return Keep(key, {0, 0, static_cast<int16_t>(width), static_cast<int16_t>(height), static_cast<uint16_t>(spot.x),
                      static_cast<uint16_t>(spot.y)});
}

}  // namespace engine
