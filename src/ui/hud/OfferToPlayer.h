#pragma once

#include <functional>
#include <string>

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "engine/math/Color.h"

namespace Vontra::Zan::Mission::Hud {

ENUM(OfferIconType, Simple, MechanicBuilding, PropertyBuilding)

/// Something that the player can start where he stands.
struct OfferToPlayer {
    static constexpr int NoStars = -1;

    std::function<void()> Action;   ///< he takes it
    std::function<void()> Refused;  ///< he closes it
    std::string Icon;
    std::string RequiredItemIcon;  ///< empty: it needs nothing
    std::string Description;
    std::string Name;
    float OfferTime = 0;  ///< s; 0: until he takes or closes it
    int BestStars = NoStars;
    Color SpecialBackColor;
    std::string SpecialButtonTextKey;  ///< empty: "START"
    OfferIconType IconType = OfferIconType::Simple;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
