#pragma once

#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/math/Color.h"
#include "services/items/ClothesInfo.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Map {

/// Where and why a mark is drawn: at its place, at the map's edge since it lies beyond, or selected.
ENUM(SpriteState, None = 0, Icon = 10, Arrow = 20, HighlightedIcon = 30)

/// What a mark looks like in one state.
struct MapSprite {
    SpriteState FIELD(State, SpriteState::Icon);
    std::string FIELD(Sprite);  ///< a drawing
    engine::Color FIELD(Color);
    float FIELD(ExtraColorChangeDelay, 0, "s");  ///< above 0 it goes through the extra colours, one after the other
    std::vector<engine::Color> FIELD(ExtraColors);
    bool FIELD(CanRotate);                ///< it turns with what it marks
    bool FIELD(PerspectiveLookOnCamera);  ///< it stands upright on a tilted map
    float FIELD(AdditionalSizeFactor, 0, "of its size", {-1, 10});
    float FIELD(DownPartAlphaSize, 0, "of its height");  ///< that much lower, so that its tip touches its place

    /// Whether they look the same.
    bool operator==(const MapSprite& other) const { return Sprite == other.Sprite && Color == other.Color; }
};

/// What the marks of one kind look like. They share it: a change shows on all of them.
struct MapSpritePack {
    MapIconType FIELD(Type);
    std::vector<MapSprite> FIELD(Sprites);
    bool FIELD(ArrowWhenOffscreen);         ///< what lies beyond the map's edge shows there
    float FIELD(OrderValue, 0, "m");        ///< higher ones lie over lower ones
    int FIELD(AdditionalSpriteOrderValue);  ///< the same among all that is drawn

    /// Throws when there is none for that state; a selected mark may look as it always does.
    const MapSprite& GetMapSprite(SpriteState state) const;
    void SetMapSprites(const std::string& drawing);
};

struct CustomPlayerIcon {
    Common::Items::CustomizationType FIELD(CustomizationType);
    std::string FIELD(Icon);
};
/// Another drawing for one kind of mark, by the look that the player has chosen.
struct CustomPlayerIcons {
    MapIconType FIELD(Type);
    std::vector<CustomPlayerIcon> FIELD(Icons);
};

}  // namespace Vontra::Zan::Mission::Map
