/*
 * Walks the widget tree of each shown canvas and gathers its graphics in one draw list, parents
 * before their children, so that children lie on top. Transform, opacity, clip and ground go down
 * the tree by value, so a widget affects those below it but not its siblings. Layout is settled
 * before anything is read, and the finished list is handed out again until the scale, the stamps'
 * edition or the widgets' change count differs.
 */
#include "engine/ui/graphics/WidgetPainter.h"

#include "engine/objects/Search.h"
#include "engine/paint/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Panel.h"

namespace engine {

namespace {

constexpr float RingWidth = 3;  // canvas units, of each of its two colours

// Rectangles that only touch along an edge don't overlap.
bool Overlap(const Rect& a, const Rect& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

/// Pieces that are only moved are put at whole pixels; they are painted for the rest, which is returned.
Vec2 TakeRest(Transform2D& transform) {
    // A turned or scaled piece keeps its exact origin, and its rest is zero.
    if (!transform.IsMove()) return {};
    // An x of 10.3 becomes 10.296875, which splits into pixel 10 and rest 0.296875. Rounding
    // before the split also turns 9.999 into 10 with no rest, not 9 with a rest of almost 1.
    const auto rounded = [](float x) { return std::floor(x * 64 + 0.5f) / 64; };  // so that it stays the same
    const Vec2 corner(rounded(transform.origin.x), rounded(transform.origin.y));
    transform.origin = {std::floor(corner.x), std::floor(corner.y)};
    return corner - transform.origin;
}

}  // namespace

const DrawList& WidgetPainter::Paint() {
    stamps.StartFrame();
    widgets.GetLayout().Settle();
    const float newScale = widgets.ScaleFactor();
    // Edition 0 means that nothing has been painted yet. The edition handed to the graphics rises
    // only for a new scale or new stamps, not for a mere change among the widgets.
    const bool isOutdated = edition == 0 || newScale != scale || stamps.Edition() != stampEdition;
    if (!isOutdated && changes == widgets.Changes()) return list;
    if (isOutdated) ++edition;
    scale = newScale;
    stampEdition = stamps.Edition();
    changes = widgets.Changes();
    list.Clear();
    const Selectable* const control = widgets.GetFocus().Ringed();
    ringed = control ? &control->GetRect() : nullptr;
    for (const Canvas* canvas : widgets.ShownCanvases()) PaintTree(canvas->Owner(), Around(canvas->GetRect()));
    return list;
}

WidgetPainter::Surroundings WidgetPainter::Around(const RectTransform& rect) const {
    // Climbs to the topmost rectangle first and applies each one on the way back down, so a nested
    // canvas starts with all that its ancestors hand on.
    if (const RectTransform* above = rect.Above()) return Within(*above, Around(*above));
    return {{}, widgets.GetStyles().BareGround()};
}

WidgetPainter::Surroundings WidgetPainter::Within(const RectTransform& rect, const Surroundings& around) const {
    Surroundings within = around;
    const Transform& pose = rect.Pose();
    pose.ToWorld();  // or there would be no news when it moves
    if (!rect.Above()) {
        // The topmost rectangle's own pose is not used: its pivot is the middle of the screen,
        // (960, 540) at 1920 x 1080.
        within.placement.transform = Transform2D::Move(widgets.ScreenSize() / 2);
    } else {
        const Vec3 position = pose.LocalPosition(), scaled = pose.LocalScale();
        const Quat turn = pose.LocalRotation();
        const float push = rect.Parts().panel ? rect.Parts().panel->Push() : 0;
        // The canvas counts upwards and pixels downwards, so y changes sign, while a push goes
        // right and down. Position (10, 20) with push 2 at scale 2 gives (24, -36).
        Transform2D local = Transform2D::Move({(position.x + push) * scale, (push - position.y) * scale});
        // Without a turn or scaling the transform stays a pure move, which TakeRest needs to put
        // it at whole pixels.
        if (turn.x != 0 || turn.y != 0 || turn.z != 0 || !(scaled == Vec3::One())) {
            const Vec3 right = turn * Vec3(scaled.x, 0, 0), up = turn * Vec3(0, scaled.y, 0);
            local.right = {right.x, -right.y};
            local.down = {-up.x, up.y};
        }
        within.placement.transform = around.placement.transform * local;
    }
    if (rect.Parts().group) within.placement.alpha *= rect.Parts().group->Alpha();
    if (rect.Parts().panel) within.ground = rect.Parts().panel->GetGround();
    return within;
}

Placement WidgetPainter::PlaceOf(const RectTransform& rect, const Surroundings& within) const {
    const Rect local = rect.Local();
    Placement place = within.placement;
    // From the pivot to the upper left corner, where painting starts.
    place.transform = place.transform * Transform2D::Move({local.x * scale, -(local.y + local.height) * scale});
    return place;
}

void WidgetPainter::PaintTree(const Object& object, const Surroundings& around) {
    const RectTransform* const rect = FindComponent<RectTransform>(object);
    Surroundings within = rect ? Within(*rect, around) : around;
    if (within.placement.alpha <= 0) return;
    if (rect && (!rect->Parts().graphics.empty() || rect->Parts().mask)) {
        // The rest is taken from this copy; children go on from the exact transform, so the
        // rounding doesn't add up.
        Placement place = PlaceOf(*rect, within);
        const Vec2 rest = TakeRest(place.transform);
        const Vec2 size = rect->Size() * scale;
        const float reach = Panel::Reach * scale;
        const Rect touched = place.transform.Around({-reach, -reach, size.x + 2 * reach, size.y + 2 * reach});
        const bool isSeen = Overlap(touched, place.clip);
        // A panel out of sight takes its whole subtree with it. Without a panel the children are
        // still visited, as they may stick out into view.
        if (!isSeen && rect->Parts().panel) return;
        if (isSeen) {
            for (Graphic* graphic : rect->Parts().graphics)
                list.Append(graphic->Painted(within.ground, {stamps, scale, rest, edition}), place);
        }
        // Set after its own graphics are appended, so the mask cuts only what lies below the
        // widget.
        if (rect->Parts().mask) within.placement.clip = place.Clipped({0, 0, size.x, size.y}).clip;
    }
    if (rect && rect == ringed) PaintRing(within);
    for (const Object* child : object.Children()) {
        // Nested canvases are left out here because Paint starts a walk for each shown canvas
        // itself.
        if (child->IsActive() && !FindComponent<Canvas>(*child)) PaintTree(*child, within);
    }
}

void WidgetPainter::PaintRing(const Surroundings& within) {
    Placement place = PlaceOf(*ringed, within);
    // A default clip replaces the inherited one; transform and opacity stay.
    place.clip = Placement().clip;
    const Vec2 rest = TakeRest(place.transform), size = ringed->Size();
    const Panel* const panel = ringed->Parts().panel;
    const Plate plate = panel ? panel->Shape(size) : Plate({0, 0, size.x, size.y});
    ring.Clear();
    Painter painter(ring, stamps, scale, rest);
    painter.Border(plate.Grown(2 * RingWidth), RingWidth, widgets.GetStyles().Paper());
    painter.Border(plate.Grown(RingWidth), RingWidth, widgets.GetStyles().Ink());
    list.Append(ring, place);
}

}  // namespace engine
