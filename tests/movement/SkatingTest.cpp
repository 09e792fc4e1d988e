#include <doctest/doctest.h>

#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "tests/player/Playground.h"

using namespace Vontra;

namespace {

struct Street : Playground {
    void Mount(Vec3 place, float heading = 0) {
        Put(place, heading);
        Run(0.5f);
        Tap(InputType::Interact);
        REQUIRE(Does<ISkateBoardPlayerActor>());
        Run(0.7f);
    }
    float Speed() { return Player().GetPlayerVelocity().Flat().Length(); }
};

}  // namespace

TEST_CASE_FIXTURE(Street, "he pushes off until he is fast, rolls on, turns, jumps and gets off") {
    Mount({20, 0.1f, -250});
    CHECK(Speed() < 0.01f);
    Press(InputType::VerticalMove);
    Run(6);
    CHECK(Speed() > 10);
    CHECK(Speed() < 14);
    Press(InputType::VerticalMove, 0);
    Run(2);
    CHECK(Speed() > 8);
    Tap(InputType::Jump);
    Run(0.2f);
    CHECK(Player().GetPlayerPosition().y > 0.8f);
    Run(1.5f);
    CHECK(Does<ISkateBoardPlayerActor>());
    Press(InputType::HorizontalMove);
    Run(1);
    Press(InputType::HorizontalMove, 0);
    CHECK(Player().GetPlayerVelocity().x > 5);
    Tap(InputType::Interact);
    CHECK(Does<ISkateBoardPlayerActor>());
    CHECK(RunUntil(1.5f, [&] { return Does<IDefaultPlayerActor>(); }));
    Run(1);
    CHECK(Does<IDefaultPlayerActor>());
}

TEST_CASE_FIXTURE(Street, "he rolls up a ramp and flies off its end; a wall throws him off") {
    Mount({40, 0.1f, 25});
    Press(InputType::VerticalMove);
    float highest = 0;
    RunUntil(8, [&] {
        highest = std::max(highest, Player().GetPlayerPosition().y);
        return Player().GetPlayerPosition().z > 80;
    });
    CHECK(highest > 2.4f);
    Run(0.5f);
    REQUIRE(Does<ISkateBoardPlayerActor>());
    Tap(InputType::Interact);
    REQUIRE(RunUntil(2, [&] { return Does<IDefaultPlayerActor>(); }));

    Press(InputType::VerticalMove, 0);
    Mount({0, 0.1f, 10});
    Press(InputType::VerticalMove);
    CHECK(RunUntil(10, [&] { return Does<IRagdollPlayerActor>(); }));
    CHECK(Player().GetPlayerHP() < Player().GetPlayerMaxHP());
    CHECK(Player().IsAlive());
}

TEST_CASE_FIXTURE(Street, "water ends the ride, and nobody skates in the air") {
    Mount({-50, 0.1f, -24});
    Press(InputType::VerticalMove);
    CHECK(RunUntil(8, [&] { return !Does<ISkateBoardPlayerActor>(); }));
    CHECK_FALSE(Does<IRagdollPlayerActor>());
}

TEST_CASE_FIXTURE(Street, "where a kerb ends he pushes off and gets off as anywhere else") {
    Mount({49.99f, 0.2f, 58});
    Press(InputType::VerticalMove);
    Run(1.5f);
    CHECK(Speed() > 2);
    Press(InputType::VerticalMove, 0);
    Tap(InputType::Interact);
    CHECK(RunUntil(1.5f, [&] { return Does<IDefaultPlayerActor>(); }));
}
