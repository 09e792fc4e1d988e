#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/events/PointerHandlers.h"

namespace engine {

/// Moves a larger rectangle, which lies right below it, about in its own: by the wheel, and by drags that other
/// components may hand on to it. It needs as much room as its content, so a SizeFitter lets it grow with that up to its
/// `longest`. {rect: [120, 164, 824, 528], Mask: {}, ScrollRect: "./Content", children: [{name:
/// "Content", rect: "TW 0 0 0 0", ...}]}
class ScrollRect final : public WidgetPart, public DragHandler, public WheelHandler {
    COMPONENT()
    Ref<RectTransform> FIELD(content);
    bool FIELD(isHorizontal, false);
    bool FIELD(isVertical, true);
    float FIELD(wheelStep, 96, "canvas units a notch");

public:
    RectTransform* Content() const { return content.Get(); }
    void SetContent(RectTransform& value) { content = &value; }
    /// (0, 0) shows the lower left end, (1, 1) the upper right one: lists begin at (0, 1).
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 value);
    /// Moves no further than it takes to see all of a rectangle in the content.
    void Show(const RectTransform& rect);
    /// Whether there is more than can be seen at once.
    bool IsLonger(Axis axis) const;
    /// As the wheel does. Whether it could move.
    bool Turn(float notches);

    void OnDragPossible(Pointer&) override { speed = {}; }
    void OnDragBegun(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnDragEnded(Pointer&) override { isDragged = false; }
    void OnWheel(float notches) override { Turn(notches); }

private:
    Arranges WhatItArranges() const override { return Arranges::Children; }
    void Measure(Axis axis, Extent& extent) override;
    void OnArranged(Axis) override { MoveTo(Corner()); }
    bool Advance(float delta) override;

    /// How much longer the content is; negative when there is room left.
    Vec2 Excess() const;
    /// The content's lower left corner, seen from the own one.
    Vec2 Corner() const;
    /// As far as its ends allow.
    void MoveTo(Vec2 corner);

    bool isDragged = false;
    Vec2 grip;   // from the finger to the content's corner
    Vec2 moved;  // by drags in this frame
    Vec2 speed;  // canvas units/s
};

}  // namespace engine
