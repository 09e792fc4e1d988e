#include "world/map/MapSprite.h"

#include <stdexcept>

namespace Vontra::Zan::Mission::Map {

const MapSprite& MapSpritePack::GetMapSprite(SpriteState state) const {
    for (const MapSprite& sprite : Sprites) {
        if (sprite.State == state) return sprite;
    }
    if (state == SpriteState::HighlightedIcon) return GetMapSprite(SpriteState::Icon);
    throw std::runtime_error("Can not found map sprite type '" + ToText(Type) + "' for state '" + ToText(state) + "'");
}

void MapSpritePack::SetMapSprites(const std::string& drawing) {
    for (MapSprite& sprite : Sprites) sprite.Sprite = drawing;
}

}  // namespace Vontra::Zan::Mission::Map
