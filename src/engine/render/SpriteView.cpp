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
    if (found && found->name == sprite) return found;
    found = GetGraphics().GetDrawings().Find(sprite);
    if (!found) throw DataError("there is no drawing \"" + sprite + "\"");
    return found;
}

Bounds SpriteView::WorldBounds() const {
    const Drawing* const drawing = FindDrawing();
    const float width = drawing ? height * drawing->size.x / drawing->size.y : 0;
    return Bounds{{}, {width / 2, drawing ? height / 2 : 0, 0}}.Moved(Pose().ToWorld());
}

void SpriteView::Cut(const Drawing& drawing) {
    shownDrawing = &drawing;
    corners.clear();
    surface->triangles.clear();
    for (const Drawing::Polygon& polygon : drawing.polygons) {
        const Outline outline = Clockwise(polygon.points);
        const uint32_t first = static_cast<uint32_t>(corners.size());
        for (const Vec2 point : outline) {
            const Vec2 place(point.x - drawing.size.x / 2, drawing.size.y / 2 - point.y);
            corners.push_back({place / drawing.size.y, polygon.color});
        }
        for (const uint32_t corner : Triangulate(outline)) surface->triangles.push_back(first + corner);
    }
}

void SpriteView::Refresh() {
    TakeLookChange();
    surface->layer = Owner().Layer();
    surface->order = sortingOrder;
    const Drawing* const drawing = FindDrawing();
    if (!drawing) {
        shownDrawing = nullptr;
        return surface->Clear();
    }
    if (drawing != shownDrawing) Cut(*drawing);
    const Matrix place = SeenPlace();
    const Color tint = color * ColorProperty("_Color");
    surface->corners.clear();
    for (const Corner& each : corners) {
        const Vec3 point(each.place.x * height, each.place.y * height, 0);
        surface->corners.push_back(Surface::At(place.Point(point), {}, each.color * tint));
    }
}

}  // namespace engine
