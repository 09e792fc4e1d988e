/*
 * Computes a widget's local position and size from its anchors, pivot and the rectangle above, and
 * keeps them in step with the object's pose both ways. Setters take over a directly set pose with
 * TakePose, change place and call Place, which writes the pose and, after a change of size, places
 * the rectangles below and tells Layout, the parts and Widgets. Results are read through Size,
 * which settles due layouts first. PartsChanged gathers the running parts that Measure, GroundAt
 * and LayOutAbove rely on.
 */
#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/layout/LayoutElement.h"

namespace engine {

DEFINE_COMPONENT(RectTransform)

Widgets& RectTransform::GetWidgets() const {
    if (!widgets) widgets = &GetWorld().Get<Widgets>();
    return *widgets;
}

Canvas* RectTransform::GetCanvas() const { return FindComponentAbove<Canvas>(Owner()); }

RectTransform* RectTransform::Above() const {
    const Object* const parent = Owner().Parent();
    return parent ? FindComponentAbove<RectTransform>(*parent) : nullptr;
}

namespace {

void CollectRects(const Object& object, std::vector<RectTransform*>& all) {
    for (const Object* child : object.Children()) {
        RectTransform* rect = FindComponent<RectTransform>(*child);
        const WidgetPart* const part = rect ? nullptr : FindComponent<WidgetPart>(*child);
        if (part) rect = &part->GetRect();  // a widget that wasn't enabled yet
        // The search stops at each rectangle it meets and goes deeper only through objects without
        // one, so the result holds the nearest rectangles of every branch.
        rect ? all.push_back(rect) : CollectRects(*child, all);
    }
}

}  // namespace

std::vector<RectTransform*> RectTransform::Below() const {
    std::vector<RectTransform*> all;
    all.reserve(Owner().Children().size());
    CollectRects(Owner(), all);
    return all;
}

Vec2 RectTransform::AnchorPoint() const {
    const RectTransform* const above = Above();
    if (!above) return {};
    const Vec2 share = place.anchorMin + (place.anchorMax - place.anchorMin) * place.pivot;
    // Measured from the pivot of the rectangle above: with its width 200 and pivot 0.5, anchors at
    // 1 give (1 - 0.5) * 200 = 100, its right edge.
    return (share - above->place.pivot) * above->size;
}

void RectTransform::TakePose() const {
    if (!placed) return;
    const Vec3 position = Pose().LocalPosition();
    // Just the difference from the last computed pose counts: if that was 10 and the pose is now
    // 15, the place moves by 5.
    place.position += {position.x - placedX, position.y - placedY};
    placedX = position.x;
    placedY = position.y;
}

void RectTransform::Place() {
    TakePose();
    RectTransform* const above = Above();
    // AnchorPoint and the size below need the size of the rectangle above, so that must be placed
    // first.
    if (above && !above->placed) above->Place();
    const Vec2 position = AnchorPoint() + place.position;
    const Vec3 before = Pose().LocalPosition();
    placedX = position.x;
    placedY = position.y;
    // Depth isn't part of the place, so z is kept.
    if (before.x != placedX || before.y != placedY) Pose().SetLocalPosition({placedX, placedY, before.z});

    const Vec2 oldSize = size;
    size = place.size;
    // Anchors from 0 to 1 in a width of 200 with a size of -20 give 180.
    if (above) size += (place.anchorMax - place.anchorMin) * above->size;
    const bool wider = size.x != oldSize.x, higher = size.y != oldSize.y;
    // Rectangles below depend on this one's size, not on its position, so a mere move ends here;
    // their local poses carry them along.
    if (placed && !wider && !higher) return;
    // Set before PlaceBelow, since a rectangle below would otherwise find this one unplaced and
    // call its Place again without end.
    placed = true;
    PlaceBelow();
    if (wider) GetWidgets().GetLayout().Resized(*this, Axis::Horizontal);
    if (higher) GetWidgets().GetLayout().Resized(*this, Axis::Vertical);
    for (WidgetPart* part : parts.all) part->OnResized();
    GetWidgets().Changed();
}

void RectTransform::PlaceBelow() {
    for (RectTransform* below : Below()) below->Place();
}

void RectTransform::SetAnchors(Vec2 low, Vec2 high) {
    TakePose();
    place.anchorMin = low;
    place.anchorMax = high;
    Place();
}

void RectTransform::SetPivot(Vec2 value) {
    if (place.pivot.x == value.x && place.pivot.y == value.y) return;
    TakePose();
    place.pivot = value;
    Place();
    // Place goes on to the rectangles below only when the size changes, but their anchor points
    // are measured from this pivot as well.
    PlaceBelow();
}

Vec2 RectTransform::AnchoredPosition() const {
    TakePose();
    return place.position;
}

void RectTransform::SetAnchoredPosition(Vec2 value) {
    // Without this, the TakePose inside Place would add an earlier direct move of the pose to the
    // new value.
    TakePose();
    place.position = value;
    Place();
}

void RectTransform::SetSizeDelta(Vec2 value) {
    TakePose();
    place.size = value;
    Place();
}

Vec2 RectTransform::OffsetMin() const { return AnchoredPosition() - place.size * place.pivot; }
Vec2 RectTransform::OffsetMax() const { return OffsetMin() + place.size; }

void RectTransform::SetOffsets(Vec2 low, Vec2 high) {
    TakePose();
    place.size = high - low;
    // Offsets of -40 and 60 with pivot 0.5 give size 100 and position -40 + 50 = 10, from which
    // OffsetMin gets -40 again.
    place.position = low + place.size * place.pivot;
    Place();
}

void RectTransform::SetInset(Edge edge, float inset, float length) {
    TakePose();
    const Axis axis = edge == Edge::Left || edge == Edge::Right ? Axis::Horizontal : Axis::Vertical;
    const bool fromHighEnd = edge == Edge::Right || edge == Edge::Top;
    const float pivot = Along(axis, place.pivot);
    // With both anchors on one spot nothing is added from the rectangle above, so the size is the
    // full length.
    Along(axis, place.anchorMin) = Along(axis, place.anchorMax) = fromHighEnd ? 1 : 0;
    Along(axis, place.size) = length;
    // Right edge, inset 20, length 100, pivot 0.5: the position is -20 - 50 = -70, and the right
    // side ends at -70 + 50 = -20.
    Along(axis, place.position) = fromHighEnd ? -inset - length * (1 - pivot) : inset + length * pivot;
    Place();
}

void RectTransform::SetLength(Axis axis, float length) {
    TakePose();
    const RectTransform* const above = Above();
    const float grown = above ? Along(axis, (place.anchorMax - place.anchorMin) * above->size) : 0;
    // Takes off what the anchors will add: for a length of 150 with 200 from the anchors, the
    // stored size is -50.
    Along(axis, place.size) = length - grown;
    Place();
}

Vec2 RectTransform::Size() const {
    // Layouts that are due may still change the size, so they come first.
    GetWidgets().GetLayout().Settle();
    if (!placed) const_cast<RectTransform*>(this)->Place();
    return size;
}

Rect RectTransform::Local() const {
    const Vec2 now = Size();
    return {-now.x * place.pivot.x, -now.y * place.pivot.y, now.x, now.y};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const Rect rect = Local();
    const Matrix& toWorld = Pose().ToWorld();
    const float right = rect.x + rect.width, top = rect.y + rect.height;
    return {toWorld.Point({rect.x, rect.y, 0}), toWorld.Point({rect.x, top, 0}), toWorld.Point({right, top, 0}),
            toWorld.Point({right, rect.y, 0})};
}

Vec2 RectTransform::PointFromScreen(Vec2 pixels) const {
    const Canvas* const canvas = GetCanvas();
    // Without a canvas, pixels are taken as world units.
    const Vec3 local = Pose().PointToLocal(canvas ? canvas->ScreenToWorld(pixels) : Vec3(pixels.x, pixels.y, 0));
    return {local.x, local.y};
}

bool RectTransform::Contains(Vec3 worldPoint) const {
    const Vec3 local = Pose().PointToLocal(worldPoint);
    return Local().Contains({local.x, local.y});
}

const Extent& RectTransform::Measure(Axis axis) {
    Extent& extent = extents[static_cast<int>(axis)];
    // The flag is raised before measuring, so until it is lowered further calls return the stored
    // extent.
    if (std::exchange(measured[static_cast<int>(axis)], true)) return extent;
    extent = {};
    for (WidgetPart* part : parts.all) part->Measure(axis, extent);
    // The element comes after all other parts, so it adjusts their finished result.
    if (parts.element) parts.element->Adjust(axis, extent);
    return extent;
}

Ground RectTransform::GroundAt() const {
    for (const RectTransform* each = this; each; each = each->Above()) {
        if (each->parts.panel) return each->parts.panel->GetGround();
    }
    return GetWidgets().GetStyles().BareGround();
}

void RectTransform::PartsChanged() {
    // Built anew each time; of several groups, masks, panels or elements, the last running one
    // counts.
    parts = {};
    for (Component* component : Owner().Components()) {
        auto* const part = dynamic_cast<WidgetPart*>(component);
        if (!part || !part->IsRunning()) continue;
        parts.all.push_back(part);
        parts.arranges = std::max(parts.arranges, part->WhatItArranges());
        if (auto* const found = dynamic_cast<Graphic*>(part)) parts.graphics.push_back(found);
        if (auto* const found = dynamic_cast<CanvasGroup*>(part)) parts.group = found;
        if (auto* const found = dynamic_cast<Mask*>(part)) parts.mask = found;
        if (auto* const found = dynamic_cast<Panel*>(part)) parts.panel = found;
        if (auto* const found = dynamic_cast<LayoutElement*>(part)) parts.element = found;
    }
    GetWidgets().GetLayout().Invalidate(*this);
    GetWidgets().Changed();
}

void RectTransform::LayOutAbove(RectTransform* above) const {
    // Other rectangles don't depend on what lies in them, so they needn't be laid out again.
    if (above && above->parts.arranges == Arranges::Children) GetWidgets().GetLayout().Invalidate(*above);
}

void RectTransform::OnCreated() {
    // Placing the rectangle above may have placed this one already.
    if (!placed) Place();
}

void RectTransform::OnEnabled() {
    // Remembered because after a move in the hierarchy Above no longer leads to the former one.
    lastAbove = Above();
    LayOutAbove(lastAbove.Get());
    GetWidgets().Changed();
}

void RectTransform::OnDisabled() {
    GetWidgets().GetPointerEvents().LoseStopped();
    LayOutAbove(lastAbove.Get());
    GetWidgets().Changed();
}

void RectTransform::OnMoved() { GetWidgets().Changed(); }

void RectTransform::OnRearranged(Keep keep) {
    RectTransform* const above = Above();
    // The former rectangle above has one child fewer to arrange.
    if (above != lastAbove.Get()) LayOutAbove(lastAbove.Get());
    if (placed && keep == Keep::WorldPose) {
        const Vec3 position = Pose().LocalPosition();
        // The reverse of Place: a local x of 30 with the anchor point at 100 gives -70, so Place
        // arrives at 30 again.
        place.position = Vec2(position.x, position.y) - AnchorPoint();
        // Brought up to date so that TakePose, called by Place, doesn't add the same move once
        // more.
        placedX = position.x;
        placedY = position.y;
    }
    lastAbove = above;
    Place();
    LayOutAbove(above);
    GetWidgets().Changed();
}

}  // namespace engine
