#pragma once

#include "engine/paint/DrawList.h"
#include "engine/paint/StampSet.h"
#include "engine/ui/graphics/Ground.h"

namespace engine {

class Canvas;
class Object;
class RectTransform;
class Widgets;

/// Paints all canvases into one list, for a window or a picture:
///     WidgetPainter painter(widgets);
///     PaintDevice device(painter.Stamps().Pixels());
///     device.Draw(painter.Paint(), width, height);
class WidgetPainter {
public:
    explicit WidgetPainter(Widgets& widgets) : widgets(widgets) {}

    StampSet& Stamps() { return stamps; }
    /// The last list again if nothing has changed since.
    const DrawList& Paint();

private:
    /// What a widget hands on to those below it.
    struct Surroundings {
        Placement placement;  ///< where its pivot is, in pixels
        Ground ground;
    };

    /// What those above a canvas hand on to it.
    Surroundings Around(const RectTransform& rect) const;
    Surroundings Within(const RectTransform& rect, const Surroundings& around) const;
    Placement PlaceOf(const RectTransform& rect, const Surroundings& within) const;
    void PaintTree(const Object& object, const Surroundings& around);
    /// Round the control that has the focus. Lists don't cut it, and what lies on the control, such as its key, lies
    /// on the ring.
    void PaintRing(const Surroundings& within);

    Widgets& widgets;
    StampSet stamps;
    DrawList list, ring;
    const RectTransform* ringed = nullptr;
    float scale = 0;  // px a canvas unit
    unsigned edition = 0, stampEdition = 0, changes = 0;
};

}  // namespace engine
