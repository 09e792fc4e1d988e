#include "engine/render/SpriteView.h"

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
    RefreshLater();
}

void SpriteView::SetSortingOrder(int value) {
    sortingOrder = value;
    RefreshLater();
}

const Drawing* SpriteView::FindDrawing() const {
    if (sprite.empty()) return nullptr;
    const Drawing* const drawing = GetGraphics().GetDrawings().Find(sprite);
    if (!drawing) throw DataError("there is no drawing \"" + sprite + "\"");
    return drawing;
}

Bounds SpriteView::WorldBounds() const {
    const Drawing* const drawing = FindDrawing();
    const float width = drawing ? height * drawing->size.x / drawing->size.y : 0;
    return Bounds{{}, {width / 2, drawing ? height / 2 : 0, 0}}.Moved(Pose().ToWorld());
}

void SpriteView::Refresh() {
    TakeLookChange();
    surface->layer = Owner().Layer();
    surface->order = sortingOrder;
    surface->Clear();
    const Drawing* const drawing = FindDrawing();
    if (!drawing) return;
    const Matrix place = SeenPlace();
    const Color tint = ColorProperty("_Color");
    const float unit = height / drawing->size.y;
    for (const Drawing::Polygon& polygon : drawing->polygons) {
        const Outline outline = Clockwise(polygon.points);
        const uint32_t first = static_cast<uint32_t>(surface->corners.size());
        for (const Vec2 point : outline) {
            const Vec3 local((point.x - drawing->size.x / 2) * unit, (drawing->size.y / 2 - point.y) * unit, 0);
            surface->corners.push_back(Surface::At(place.Point(local), {}, polygon.color * color * tint));
        }
        for (const uint32_t corner : Triangulate(outline)) surface->triangles.push_back(first + corner);
    }
}

}  // namespace engine
