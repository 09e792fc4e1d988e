#pragma once

#include "core/Manager.h"
#include "core/pool/IInitable.h"
#include "engine/render/surfaces/SpriteView.h"
#include "world/map/MapCameraState.h"
#include "world/map/MapSprite.h"

namespace Vontra::Zan::Mission::Map {

/// How what can be seen of an icon lies below it.
struct IconStateParametrs {
    MapIconState FIELD(State);
    Vec3 FIELD(LocalPosition);  ///< along its own sides: up is where the sprite's top is
    Vec3 FIELD(LocalEulerAngels);
    bool FIELD(NeedDownOffsetOnAlpha);  ///< lower by what its sprite says
};

/// What shows a mark on the map, lent from a pool.
class MapIcon : public Component, public virtual IInitable {
    COMPONENT()
    Ref<SpriteView> FIELD(mainSprite);
    std::vector<Ref<SpriteView>> FIELD(allClickableSpritesRenderers);
    std::vector<IconStateParametrs> FIELD(parametrs);
    Ref<Object> FIELD(rootContent);

public:
    void SetMapSprite(const MapSprite& sprite);
    void SetIconState(MapIconState state);
    void SetColor(const Color& color) { mainSprite->SetColor(color); }
    void SetAdditionalSortingOrder(int value);
    Bounds GetMarkBounds() const;
    void Place(Vec3 position, Quat rotation, float scale);

private:
    void Init() override;
    void DeInit() override {}
    void RefreshParametrs();

    std::vector<int> startSortingOrders;
    Vec3 lastPosition;
    Quat lastRotation;
    float lastScale = 0;
    MapIconState currentState{};
    MapSprite currentMapSprite;
};

}  // namespace Vontra::Zan::Mission::Map
