#include "engine/ui/controls/ScrollRect.h"

#include <utility>

#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"

namespace engine {

namespace {

constexpr float Slowing = 0.135f;  // share of the speed that is left after a second
constexpr float Slowest = 10;      // canvas units/s

/// The place along one axis; content that leaves room keeps to the left and to the top.
float Kept(float corner, float excess, bool startsHigh) {
    return excess > 0 ? Clamp(corner, -excess, 0.0f) : startsHigh ? -excess : 0;
}

}  // namespace

Vec2 ScrollRect::Excess() const { return content->Size() - GetRect().Size(); }

Vec2 ScrollRect::Corner() const {
    const Rect inner = content->Local(), outer = GetRect().Local();
    const Vec3 position = content->Pose().LocalPosition();
    return {position.x + inner.x - outer.x, position.y + inner.y - outer.y};
}

void ScrollRect::MoveTo(Vec2 corner) {
    if (!content) return;
    const Vec2 excess = Excess(), from = Corner();
    const Vec2 to(isHorizontal ? Kept(corner.x, excess.x, false) : from.x,
                  isVertical ? Kept(corner.y, excess.y, true) : from.y);
    if (to.x != from.x || to.y != from.y) content->SetAnchoredPosition(content->AnchoredPosition() + to - from);
}

Vec2 ScrollRect::NormalizedPosition() const {
    if (!content) return {0, 1};
    const Vec2 excess = Excess(), corner = Corner();
    return {excess.x > 0 ? -corner.x / excess.x : 0, excess.y > 0 ? -corner.y / excess.y : 1};
}

void ScrollRect::SetNormalizedPosition(Vec2 value) {
    if (!content) return;
    speed = {};
    MoveTo(-(value * Excess()));
}

void ScrollRect::Show(const RectTransform& rect) {
    if (!content) return;
    const auto corners = rect.WorldCorners();
    const Vec3 low = Pose().PointToLocal(corners[0]), high = Pose().PointToLocal(corners[2]);
    const Rect own = GetRect().Local();
    const auto shift = [](float from, float to, float ownFrom, float ownTo) {
        return from < ownFrom ? ownFrom - from : to > ownTo ? ownTo - to : 0;
    };
    speed = {};
    MoveTo(Corner() +
           Vec2(shift(low.x, high.x, own.x, own.x + own.width), shift(low.y, high.y, own.y, own.y + own.height)));
}

void ScrollRect::OnDragBegun(Pointer& pointer) {
    if (!content) return;
    isDragged = true;
    grip = Corner() - GetRect().PointFromScreen(pointer.position);
    Animate();
}

void ScrollRect::OnDrag(Pointer& pointer) {
    if (!content || !isDragged) return;
    const Vec2 before = Corner();
    MoveTo(GetRect().PointFromScreen(pointer.position) + grip);
    moved += Corner() - before;
}

bool ScrollRect::Turn(float notches) {
    if (!content) return false;
    speed = {};
    const float step = notches * wheelStep;
    const Vec2 before = Corner();
    MoveTo(before - (isVertical ? Vec2(0, step) : Vec2(-step, 0)));
    return Corner() != before;
}

bool ScrollRect::IsLonger(Axis axis) const { return content && Along(axis, Excess()) > 0.5f; }

void ScrollRect::Measure(Axis axis, Extent& extent) {
    if (!content || !(axis == Axis::Horizontal ? isHorizontal : isVertical)) return;
    extent.preferred = Max(extent.preferred, content->Measure(axis).preferred);
}

bool ScrollRect::Advance(float delta) {
    if (delta <= 0) return true;
    if (isDragged) {
        speed = Lerp(speed, std::exchange(moved, {}) / delta, Min(1, delta * 10));
        return true;
    }
    moved = {};
    speed *= std::pow(Slowing, delta);
    if (speed.SquaredLength() < Slowest * Slowest) return false;
    const Vec2 before = Corner();
    MoveTo(before + speed * delta);
    return Corner() != before;
}

}  // namespace engine
