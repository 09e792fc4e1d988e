/*
 * Draws a house at random from the look's lists and fixed colours; its width and depth are left to
 * the caller.
 */
#include "engine/render/scenery/StreetLook.h"

#include "engine/math/Random.h"

namespace engine {

DEFINE_ASSET(StreetLook)

House StreetLook::Design(Random& chance, int fewestStoreys, int mostStoreys) const {
    constexpr float NeonShare = 0.35f;  // of the houses
    House house;
    // The range ends before its upper bound, so 1 is added to make `mostStoreys` possible.
    house.storeys = chance.Range(fewestStoreys, mostStoreys + 1);
    house.trim = trim;
    house.base = base;
    house.style = chance.Pick(styles, house.style);
    house.wall = chance.Pick(walls, house.wall);
    house.sign = chance.Pick(signs, house.sign);
    if (chance.Share() < NeonShare) house.neon = chance.Pick(neons, std::string());
    house.neonColor = chance.Pick(neonColors, house.neonColor);
    return house;
}

}  // namespace engine
