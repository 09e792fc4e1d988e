#include "world/map/MapIcon.h"

namespace Vontra::Zan::Mission::Map {

void MapIcon::Init() {
    currentMapSprite = {};
    currentState = MapIconState::Flat;
    lastScale = 0;
    RefreshParametrs();
}

void MapIcon::SetMapSprite(const MapSprite& sprite) {
    if (sprite == currentMapSprite) return;
    currentMapSprite = sprite;
    mainSprite->SetSprite(sprite.Sprite);
    mainSprite->SetColor(sprite.Color);
    RefreshParametrs();
}

void MapIcon::SetIconState(MapIconState state) {
    if (state == currentState) return;
    currentState = state;
    RefreshParametrs();
}

void MapIcon::RefreshParametrs() {
    for (const IconStateParametrs& each : parametrs) {
        if (each.State != currentState) continue;
        const float down = each.NeedDownOffsetOnAlpha ? currentMapSprite.DownPartAlphaSize : 0;
        Transform& content = rootContent->Pose();
        const Quat rotation = Quat::Euler(each.LocalEulerAngels);
        content.SetLocal(rotation * (each.LocalPosition - Vec3::Up() * down), rotation, content.LocalScale());
        return;
    }
}

void MapIcon::Place(Vec3 position, Quat rotation, float scale) {
    if (position == lastPosition && rotation == lastRotation && scale == lastScale) return;  // what moves costs time
    lastPosition = position;
    lastRotation = rotation;
    lastScale = scale;
    Pose().SetLocal(position, rotation, Vec3::One() * scale);
}

void MapIcon::SetAdditionalSortingOrder(int value) {
    if (startSortingOrders.empty()) {
        for (const auto& each : allClickableSpritesRenderers) startSortingOrders.push_back(each->SortingOrder());
    }
    for (size_t i = 0; i < allClickableSpritesRenderers.size(); ++i) {
        allClickableSpritesRenderers[i]->SetSortingOrder(startSortingOrders[i] + value);
    }
}

Bounds MapIcon::GetMarkBounds() const {
    Bounds bounds{Pose().Position(), {}};
    for (const auto& each : allClickableSpritesRenderers) bounds = bounds.Including(each->WorldBounds());
    return bounds;
}

}  // namespace Vontra::Zan::Mission::Map
