#pragma once

#include <span>

#include "engine/data/Enum.h"
#include "engine/paint/DrawList.h"
#include "engine/paint/Fill.h"
#include "engine/paint/Outline.h"
#include "engine/paint/Plate.h"

namespace engine {

class StampSet;
class TextLayout;
struct Drawing;

/// Where a drawing that shows in part begins to show; clockwise it goes round the middle, from the top.
ENUM(ShownFrom, Left, Right, Top, Bottom, Clockwise)

/// Which part of a drawing shows: a cooldown, a star that is half won.
struct Shown {
    float share = 1;  ///< in [0, 1]
    ShownFrom from = ShownFrom::Left;
};

/// Fills a draw list. Places and lengths are in canvas units; upright edges snap to whole pixels, all others are
/// smooth.
class Painter {
public:
    /// `scale` is in pixels a canvas unit. `origin` is the place of (0, 0) in pixels: where a list is later put at a
    /// whole pixel, its origin is the rest, so that neighbours which touch on the canvas also touch on the screen.
    Painter(DrawList& list, StampSet& stamps, float scale, Vec2 origin = {})
        : list(list), stamps(stamps), scale(scale), origin(origin) {}

    void Rectangle(const Rect& rect, const Fill& fill);
    void Shape(const Plate& plate, const Fill& fill);
    void Shape(std::span<const Vec2> polygon, const Fill& fill);
    /// Lies inside the shape's edge.
    void Border(const Plate& plate, float width, const Color& color);
    void Border(std::span<const Vec2> polygon, float width, const Color& color);
    void Line(std::span<const Vec2> points, float width, const Color& color);
    /// Barrier tape: slanted stripes that are as wide as the gaps between them, moved to the right by `shift`.
    void Stripes(const Rect& rect, float stripeWidth, const Color& color, float shift = 0);

    /// As large as fits into the box, in its middle.
    void Draw(const Drawing& drawing, const Rect& box, const Color& color, const Shown& shown = {});
    void Write(const TextLayout& text, const Rect& box, const Color& color);

private:
    Vec2 ToPixels(Vec2 position) const { return position * scale + origin; }
    Rect Snap(const Rect& rect) const;
    float CutOf(const Plate& plate, const Rect& rect) const;
    Outline InPixels(std::span<const Vec2> points) const;

    void FillOutline(const Outline& outline, const Fill& fill);
    void StrokeOutline(const Outline& outline, float width, const Color& color);

    DrawList& list;
    StampSet& stamps;
    const float scale;
    const Vec2 origin;
};

}  // namespace engine
