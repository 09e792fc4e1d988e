/*
 * Moves a foot 0.3 m, which leaves it in a step, then 58.7 m with no time passing: the step must
 * end and the shift stay under 1 cm.
 */
#include <doctest/doctest.h>

#include "engine/physics/PlantedFoot.h"

using namespace engine;

TEST_CASE("a foot in the middle of a step comes along when the body is put elsewhere") {
    const auto at = [](float x) {
        return PlantedFoot::Moment{.heel = {x, 0, -0.1f}, .toe = {x, 0.01f, 0.15f}, .isOnFeet = true, .mayStep = true};
    };
    PlantedFoot foot;
    for (const float x : {1.0f, 1.3f, 1.3f}) foot.Follow(at(x), 0.02f);
    REQUIRE(foot.IsStepping());
    const Vec3 shift = foot.Follow(at(60), 0);  // and the game pauses in that frame
    CHECK(shift.Length() < 0.01f);
    CHECK_FALSE(foot.IsStepping());
}
