/*
 * Shows a named drawing as coloured triangles, doing no more work than a change needs. Refresh
 * cuts the polygons into triangles when the drawing is another one, paints the corners when
 * colours have changed, and then places them. These steps must keep their order: Cut fills the
 * corners that Paint copies to the surface, and placing needs both lists equally long.
 */
#include "engine/render/surfaces/SpriteView.h"

#include "engine/data/Value.h"
#include "engine/paint/DrawingSet.h"
#include "engine/paint/Outline.h"
#include "engine/render/Graphics.h"

namespace engine {

void SpriteView::SetSprite(const std::string& name) {
    sprite = name;
    RefreshLater();
}

void SpriteView::SetColor(Color value) {
    color = value;
    isPainted = false;
    RefreshLater();
}

void SpriteView::SetSortingOrder(int value) {
    sortingOrder = value;
    RefreshLater();
}

const Drawing* SpriteView::FindDrawing() const {
    if (sprite.empty()) return nullptr;
    // Comparing names means that SetSprite needn't reset the found drawing. After a failed search
    // it is null, so the next call looks again and throws again.
    if (found && found->name == sprite) return found;
    found = GetGraphics().GetDrawings().Find(sprite);
    if (!found) throw DataError("there is no drawing \"" + sprite + "\"");
    return found;
}

Bounds SpriteView::WorldBounds() const {
    const Drawing* const drawing = FindDrawing();
    // The height is given and the width follows: a drawing of 200 by 100 at a height of 1.5 is 3
    // wide.
    const float width = drawing ? height * drawing->size.x / drawing->size.y : 0;
    return Bounds{{}, {width / 2, drawing ? height / 2 : 0, 0}}.Moved(Pose().ToWorld());
}

void SpriteView::Cut(const Drawing& drawing) {
    shownDrawing = &drawing;
    isPainted = false;
    corners.clear();
    surface->triangles.clear();
    for (const Drawing::Polygon& polygon : drawing.polygons) {
        const Outline outline = Clockwise(polygon.points);
        const uint32_t first = static_cast<uint32_t>(corners.size());
        for (const Vec2 point : outline) {
            // The drawing's y runs down from its top, the sprite's runs up from the middle. In a
            // drawing of 200 by 100 the point (150, 25) becomes (50, 25), and in heights (0.5,
            // 0.25).
            const Vec2 place(point.x - drawing.size.x / 2, drawing.size.y / 2 - point.y);
            corners.push_back({place / drawing.size.y, polygon.color});
        }
        // Triangulate counts from 0 for each polygon, so its numbers are moved past the corners of
        // the earlier ones.
        for (const uint32_t corner : Triangulate(outline)) surface->triangles.push_back(first + corner);
    }
}

void SpriteView::Paint() {
    isPainted = true;
    const Color tint = color * ColorProperty("_Color");
    surface->corners.clear();
    // The points stay empty here, as Refresh sets them right afterwards.
    for (const Corner& each : corners) surface->corners.push_back(Surface::At({}, {}, each.color * tint));
}

void SpriteView::Refresh() {
    surface->layer = Owner().Layer();
    surface->order = sortingOrder;
    const Drawing* const drawing = FindDrawing();
    if (!drawing) {
        // The surface loses its triangles here, so even the same drawing must be cut again when it
        // comes back.
        shownDrawing = nullptr;
        return surface->Clear();
    }
    if (drawing != shownDrawing) Cut(*drawing);
    // TakeLookChange comes first so that it is called even when the paint is known to be stale.
    if (TakeLookChange() || !isPainted) Paint();
    const Matrix place = SeenPlace();  // most sprites move in most frames, and look as before
    const Vec3 right = place.right * height, up = place.up * height;
    for (size_t i = 0; i < corners.size(); ++i) {
        surface->corners[i].point = place.origin + right * corners[i].place.x + up * corners[i].place.y;
    }
}

}  // namespace engine
