#include "engine/paint/Painter.h"

#include "engine/paint/Drawing.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"

namespace engine {

namespace {

constexpr Vec2 White{Atlas::WhiteX, Atlas::WhiteY};

uint32_t Packed(const Color& color) {
    const auto byte = [](float part) { return static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

/// std::floor is a slow call on plain x86-64.
int Floor(float value) {
    const int whole = static_cast<int>(value);
    return whole - (static_cast<float>(whole) > value);
}

float Round(float value) { return static_cast<float>(Floor(value + 0.5f)); }

/// Gives each place of a shape its colour and texel.
class Ink {
public:
    Ink(const Fill& fill, const Rect& bounds)
        : fill(fill),
          bounds(bounds),
          color(Packed(fill.color)),
          isPlain(!fill.texture && fill.color == fill.endColor) {}

    Vertex At(Vec2 p) const {
        if (isPlain) return {p, White, color};
        const Vec2 share{(p.x - bounds.x) / bounds.width, (p.y - bounds.y) / bounds.height};
        const Rect& part = fill.texturePart;
        const Vec2 texel = fill.texture ? Vec2(part.x + share.x * part.width, part.y + share.y * part.height) : White;
        if (fill.color == fill.endColor) return {p, texel, color};
        const float along = fill.change == Fill::Change::Down ? share.y : share.x;
        return {p, texel, Packed(Lerp(fill.color, fill.endColor, Clamp01(along)))};
    }
    Vertex ClearAt(Vec2 p) const {
        Vertex vertex = At(p);
        vertex.color &= 0xFFFFFF;
        return vertex;
    }

private:
    const Fill& fill;
    const Rect bounds;
    const uint32_t color;
    const bool isPlain;
};

Rect BoundsOf(const Outline& outline) {
    Vec2 low = outline[0], high = low;
    for (Vec2 p : outline) {
        low = {Min(low.x, p.x), Min(low.y, p.y)};
        high = {Max(high.x, p.x), Max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// An upright edge between two rows of pixels; all others are drawn half a pixel softer on both sides.
bool IsSharp(Vec2 a, Vec2 b) {
    return (a.x == b.x && a.x == static_cast<float>(Floor(a.x))) ||
           (a.y == b.y && a.y == static_cast<float>(Floor(a.y)));
}
std::vector<float> Softness(const Outline& outline) {
    std::vector<float> result;
    for (size_t i = 0; i < outline.size(); ++i) {
        result.push_back(IsSharp(outline[i], outline[(i + 1) % outline.size()]) ? 0 : 0.5f);
    }
    return result;
}

std::vector<float> operator-(std::vector<float> a, float b) {
    for (float& each : a) each -= b;
    return a;
}
std::vector<float> operator-(std::vector<float> a) {
    for (float& each : a) each = -each;
    return a;
}

/// The corners of a plate in pixels, clockwise; a cut one is two.
struct PlateOutline {
    Vec2 points[8];
    bool isCut[8];  // whether the edge after the point is a cut
    size_t count = 0;

    PlateOutline(const Rect& rect, Corners corners, float cut) {
        const auto add = [&](Corners corner, Vec2 at, Vec2 before, Vec2 after) {
            if (Has(corners, corner)) Add(at + before * cut, true);
            Add(Has(corners, corner) ? at + after * cut : at, false);
        };
        const float right = rect.x + rect.width, bottom = rect.y + rect.height;
        add(Corners::TopLeft, {rect.x, rect.y}, {0, 1}, {1, 0});
        add(Corners::TopRight, {right, rect.y}, {-1, 0}, {0, 1});
        add(Corners::BottomRight, {right, bottom}, {0, -1}, {-1, 0});
        add(Corners::BottomLeft, {rect.x, bottom}, {1, 0}, {0, -1});
    }
    void Add(Vec2 point, bool cutFollows) {
        isCut[count] = cutFollows;
        points[count++] = point;
    }
};

bool IsConvex(const Outline& outline) {
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()], c = outline[(i + 2) % outline.size()];
        if ((b.x - a.x) * (c.y - b.y) < (b.y - a.y) * (c.x - b.x)) return false;
    }
    return true;
}

}  // namespace

Rect Painter::Snap(const Rect& rect) const {
    const Vec2 from = ToPixels({rect.x, rect.y}), to = ToPixels({rect.x + rect.width, rect.y + rect.height});
    const float left = Round(from.x), top = Round(from.y);
    return {left, top, Round(to.x) - left, Round(to.y) - top};
}

Outline Painter::InPixels(std::span<const Vec2> points) const {
    Outline result;
    for (Vec2 point : points) result.push_back(ToPixels(point));
    return Clockwise(result);
}

float Painter::CutOf(const Plate& plate, const Rect& rect) const {
    return Min(plate.cut * scale, Min(rect.width, rect.height) / 2);
}

void Painter::Rectangle(const Rect& rect, const Fill& fill) {
    const Rect r = Snap(rect);
    if (r.width <= 0 || r.height <= 0) return;
    const Ink ink(fill, r);
    const Vec2 right{r.width, 0}, down{0, r.height}, corner{r.x, r.y};
    list.Add({{ink.At(corner), ink.At(corner + right), ink.At(corner + right + down), ink.At(corner + down)}},
             fill.texture);
}

void Painter::Shape(const Plate& plate, const Fill& fill) {
    constexpr float Soft = 0.70710678f;  // a cut edge fades over one pixel
    const Rect r = Snap(plate.rect);
    if (r.width <= 0 || r.height <= 0) return;
    const float cut = CutOf(plate, r);
    const PlateOutline inner(r, plate.corners, cut + Soft), outer(r, plate.corners, cut - Soft);
    const Ink ink(fill, r);
    const size_t count = inner.count;
    for (size_t i = 1; i + 1 < count; i += 2) {
        const Vec2 last = inner.points[(i + 2) % count];
        list.Add({{ink.At(inner.points[0]), ink.At(inner.points[i]), ink.At(inner.points[i + 1]), ink.At(last)}},
                 fill.texture);
    }
    for (size_t i = 0; i < count; ++i) {
        const size_t next = (i + 1) % count;
        if (!inner.isCut[i]) continue;
        list.Add({{ink.At(inner.points[i]), ink.At(inner.points[next]), ink.ClearAt(outer.points[next]),
                   ink.ClearAt(outer.points[i])}},
                 fill.texture);
    }
}

void Painter::Shape(std::span<const Vec2> polygon, const Fill& fill) { FillOutline(InPixels(polygon), fill); }

void Painter::Border(const Plate& plate, float width, const Color& color) {
    const Rect rect = Snap(plate.rect);
    const PlateOutline corners(rect, plate.corners, CutOf(plate, rect));
    StrokeOutline({corners.points, corners.points + corners.count}, Max(1, Round(width * scale)), color);
}

void Painter::Border(std::span<const Vec2> polygon, float width, const Color& color) {
    StrokeOutline(InPixels(polygon), width * scale, color);
}

void Painter::FillOutline(const Outline& outline, const Fill& fill) {
    const size_t count = outline.size();
    if (count < 3) return;
    const Ink ink(fill, BoundsOf(outline));
    const std::vector<float> soft = Softness(outline);
    const Outline inner = Moved(outline, -soft), outer = Moved(outline, soft);
    if (IsConvex(outline)) {
        for (size_t i = 1; i + 1 < count; i += 2) {
            list.Add({{ink.At(inner[0]), ink.At(inner[i]), ink.At(inner[i + 1]), ink.At(inner[(i + 2) % count])}},
                     fill.texture);
        }
    } else {
        const std::vector<uint32_t> triangles = Triangulate(outline);
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const Vertex last = ink.At(inner[triangles[i + 2]]);
            list.Add({{ink.At(inner[triangles[i]]), ink.At(inner[triangles[i + 1]]), last, last}}, fill.texture);
        }
    }
    for (size_t i = 0; i < count; ++i) {
        const size_t next = (i + 1) % count;
        if (soft[i] == 0) continue;
        list.Add({{ink.At(inner[i]), ink.At(inner[next]), ink.ClearAt(outer[next]), ink.ClearAt(outer[i])}},
                 fill.texture);
    }
}

void Painter::StrokeOutline(const Outline& outline, float width, const Color& color) {
    const size_t count = outline.size();
    if (count < 3) return;
    const Fill fill(color);
    const Ink ink(fill, BoundsOf(outline));
    const std::vector<float> soft = Softness(outline);
    const Outline rings[] = {Moved(outline, soft), Moved(outline, -soft), Moved(outline, soft - width),
                             Moved(outline, -soft - width)};
    for (size_t i = 0; i < count; ++i) {
        const size_t next = (i + 1) % count;
        list.Add({{ink.At(rings[1][i]), ink.At(rings[1][next]), ink.At(rings[2][next]), ink.At(rings[2][i])}});
        if (soft[i] == 0) continue;
        list.Add(
            {{ink.ClearAt(rings[0][i]), ink.ClearAt(rings[0][next]), ink.At(rings[1][next]), ink.At(rings[1][i])}});
        list.Add(
            {{ink.At(rings[2][i]), ink.At(rings[2][next]), ink.ClearAt(rings[3][next]), ink.ClearAt(rings[3][i])}});
    }
}

void Painter::Line(std::span<const Vec2> points, float width, const Color& color) {
    const size_t count = points.size();
    if (count < 2) return;
    const uint32_t full = Packed(color), clear = full & 0xFFFFFF;
    const float half = width * scale / 2, core = Max(half - 0.5f, 0);
    const auto normal = [&](size_t i) {
        const Vec2 along = (points[i + 1] - points[i]).Normalized();
        return Vec2(along.y, -along.x);
    };
    const auto bend = [&](size_t i) {
        const Vec2 before = normal(i > 0 ? i - 1 : 0), after = normal(i + 1 < count ? i : count - 2);
        return (before + after) / Max(1 + Dot(before, after), 0.2f);
    };
    const auto across = [&](size_t i, float distance, uint32_t tone) {
        return Vertex{ToPixels(points[i]) + bend(i) * distance, White, tone};
    };
    for (size_t i = 0; i + 1 < count; ++i) {
        const auto band = [&](float a, uint32_t toneA, float b, uint32_t toneB) {
            list.Add({{across(i, a, toneA), across(i + 1, a, toneA), across(i + 1, b, toneB), across(i, b, toneB)}});
        };
        band(half + 0.5f, clear, core, full);
        band(core, full, -core, full);
        band(-core, full, -half - 0.5f, clear);
    }
}

void Painter::Stripes(const Rect& rect, float stripeWidth, const Color& color, float shift) {
    const Rect r = Snap(rect);
    const float width = stripeWidth * scale, period = 2 * width;
    DrawList stripes;
    Painter painter(stripes, stamps, 1);
    const float first = shift * scale - period * std::ceil(shift * scale / period);
    for (float x = r.x + first; x < r.x + r.width + r.height; x += period) {
        const Vec2 corners[] = {
            {x, r.y}, {x + width, r.y}, {x + width - r.height, r.y + r.height}, {x - r.height, r.y + r.height}};
        painter.Shape(corners, color);
    }
    list.Append(stripes, {.clip = r});
}

void Painter::Draw(const Drawing& drawing, const Rect& box, const Color& color, const Shown& shown) {
    const Rect outer = Snap(box);
    const bool stretches = drawing.border > 0;
    const float zoom = Min(outer.width / drawing.size.x, outer.height / drawing.size.y);
    const Vec2 size =
        stretches ? Vec2(outer.width, outer.height) : Vec2(Round(drawing.size.x * zoom), Round(drawing.size.y * zoom));
    if (size.x < 1 || size.y < 1 || shown.share <= 0) return;
    const Stamp stamp = stamps.Of(drawing, static_cast<int>(size.x), static_cast<int>(size.y), scale);
    const Vec2 corner{std::floor(outer.x + (outer.width - size.x) / 2),
                      std::floor(outer.y + (outer.height - size.y) / 2)};
    const uint32_t tone = Packed(color);
    const auto place = [&](Vec2 share) { return corner + share * size; };
    const auto texel = [&](Vec2 share) { return Vec2(stamp.x, stamp.y) + share * Vec2(stamp.width, stamp.height); };
    const auto show = [&](Vec2 from, Vec2 to) { list.AddRect(place(from), place(to), texel(from), texel(to), tone); };
    const float share = Min(shown.share, 1);
    switch (shown.from) {
        case ShownFrom::Left:
            return show({0, 0}, {share, 1});
        case ShownFrom::Right:
            return show({1 - share, 0}, {1, 1});
        case ShownFrom::Top:
            return show({0, 0}, {1, share});
        case ShownFrom::Bottom:
            return show({0, 1 - share}, {1, 1});
        case ShownFrom::Clockwise:
            break;
    }
    const auto at = [&](Vec2 each) { return Vertex{place(each), texel(each), tone}; };
    const auto onEdge = [&](float degrees) {
        const float sine = std::sin(degrees * ToRadians), cosine = std::cos(degrees * ToRadians);
        const float reach = 0.5f / Max(std::fabs(sine), std::fabs(cosine));
        return at({0.5f + sine * reach, 0.5f - cosine * reach});
    };
    const float end = 360 * share;
    for (float from = 0; from < end; from += 90) {
        list.Add({{at({0.5f, 0.5f}), onEdge(from), onEdge(Min(from + 45, end)), onEdge(Min(from + 90, end))}});
    }
}

void Painter::Write(const TextLayout& text, const Rect& box, const Color& color) {
    const Vec2 corner = ToPixels(text.PlaceIn(box));
    const int size = RoundToInt(text.Style().size * scale * 64);
    std::vector<uint32_t> tones{Packed(color)};
    for (size_t i = 1; i < text.Colors().size(); ++i) {
        const Color& own = text.Colors()[i];
        tones.push_back(Packed(own.WithAlpha(own.a * color.a)));
    }
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        const int quarters = Floor((corner.x + glyph.x * scale) * StampSet::Shifts + 0.5f);
        const int shift = quarters & (StampSet::Shifts - 1);
        const Stamp stamp = stamps.Letter(*glyph.face, glyph.index, size, shift);
        if (stamp.width == 0) continue;
        const Vec2 place(static_cast<float>((quarters - shift) / StampSet::Shifts + stamp.left),
                         Round(corner.y + glyph.y * scale) + stamp.top);
        const Vec2 texel(stamp.x, stamp.y), extent(stamp.width, stamp.height);
        list.AddRect(place, place + extent, texel, texel + extent, tones[glyph.color]);
    }
}

}  // namespace engine
