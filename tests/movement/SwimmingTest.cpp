#include <doctest/doctest.h>

#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "tests/player/Playground.h"

using namespace Vontra;
using doctest::Approx;

namespace {

constexpr float Afloat = -0.25f - 1.25f;  // m, his place when he swims

struct Pool : Playground {
    float Height() { return Player().GetPlayerPosition().y; }
    void JumpIn() {
        Put({-50, 0.1f, -12});
        Press(InputType::VerticalMove);
        REQUIRE(RunUntil(4, [&] { return Does<ISwimmingPlayerActor>(); }));
        Press(InputType::VerticalMove);  // other controls have come on the screen
    }
};

}  // namespace

TEST_CASE_FIXTURE(Pool, "he swims across, climbs out over the edge and walks on") {
    JumpIn();
    Run(1);
    const Vec3 start = Player().GetPlayerPosition();
    const float breath = Player().GetPlayerStamina();
    Run(2);
    CHECK(Distance(Player().GetPlayerPosition(), start) == Approx(4).epsilon(0.1));
    CHECK(Player().GetPlayerStamina() == Approx(breath - 4).epsilon(0.05));
    CHECK(Height() < Afloat + 0.05f);
    Press(InputType::Sprint);
    Run(2);
    CHECK(Player().GetPlayerStamina() == Approx(breath - 24).epsilon(0.05));
    Press(InputType::Sprint, 0);
    REQUIRE(RunUntil(15, [&] { return Player().GetPlayerPosition().z > 19.6f; }));
    Tap(InputType::Jump);
    CHECK(RunUntil(2, [&] { return Does<IDefaultPlayerActor>(); }));
    CHECK(Height() == Approx(0).epsilon(0.1));
    Press(InputType::VerticalMove);
    Run(1);
    CHECK(Does<IDefaultPlayerActor>());
    CHECK(Player().GetPlayerPosition().z > 22);
}

TEST_CASE_FIXTURE(Pool, "he dives down and comes up again, wherever he came in") {
    JumpIn();
    Press(InputType::VerticalMove, 0);
    Press(InputType::Dive, -1);
    Run(2);
    CHECK(Height() < -2.5f);
    Press(InputType::Dive);
    Run(3);
    CHECK(Height() == Approx(Afloat).epsilon(0.05));

    Press(InputType::Dive, 0);
    Put({-50, 0.1f, -14});
    Run(0.5f);
    CHECK(Does<IDefaultPlayerActor>());
    Put({-50, -2.9f, 5});  // on the bottom
    Run(0.5f);
    CHECK(Does<ISwimmingPlayerActor>());
    Press(InputType::Dive);
    Run(3);
    CHECK(Height() == Approx(Afloat).epsilon(0.05));
}

TEST_CASE_FIXTURE(Pool, "out of breath he drowns, and lies limp in the water") {
    JumpIn();
    Press(InputType::VerticalMove, 0);
    REQUIRE(RunUntil(60, [&] { return Player().GetPlayerHP() < Player().GetPlayerMaxHP(); }));
    CHECK(Player().GetPlayerStamina() < 0.5f);
    const float health = Player().GetPlayerHP();
    Run(2);
    CHECK(Player().GetPlayerHP() == Approx(health - 10).epsilon(0.1));
    CHECK(RunUntil(60, [&] { return !Player().IsAlive(); }));
    CHECK(Does<IRagdollPlayerActor>());
}
