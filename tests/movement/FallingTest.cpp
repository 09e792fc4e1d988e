#include <doctest/doctest.h>

#include <cmath>

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/parachute/IParachutePlayerActor.h"
#include "movement/parachute/ParachuteMovementController.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "player/slots/ISlotsManager.h"
#include "tests/player/Playground.h"

using namespace Vontra;
using doctest::Approx;

namespace {

struct Sky : Playground {
    void FallFrom(Vec3 place, float heading = 0) {
        Put(place, heading);
        REQUIRE(RunUntil(2, [&] { return Does<IFreeFallPlayerActor>(); }));
    }
    float Sinking() { return -Player().GetPlayerVelocity().y; }
};

}  // namespace

TEST_CASE_FIXTURE(Sky, "a fall from high up costs more than half of his health, and he gets up from it") {
    FallFrom({20, 70, -60});
    Run(1);
    CHECK(Sinking() > 20);
    REQUIRE(RunUntil(6, [&] { return Does<IRagdollPlayerActor>(); }));
    CHECK(Player().GetPlayerHP() > 20);
    CHECK(Player().GetPlayerHP() < 60);
    CHECK(RunUntil(12, [&] { return Does<IDefaultPlayerActor>(); }));
    CHECK(std::fabs(Player().GetPlayerPosition().y) < 0.02f);  // not in the air
}

TEST_CASE_FIXTURE(Sky, "who keeps a direction pressed while he lies there rolls over, and then gets up") {
    Put({20, 0.1f, -60});
    Run(0.5f);
    Bean<ICurrentActorProcessor>().PlayerExplode({0, 1, 0}, {}, 100, ForceMode::Impulse);
    Run(0.5f);
    REQUIRE(Does<IRagdollPlayerActor>());
    Press(InputType::HorizontalMove);
    CHECK(RunUntil(10, [&] { return Does<IDefaultPlayerActor>(); }));
}

TEST_CASE_FIXTURE(Sky, "a jump pad throws whoever lies on it, and only the landing hurts") {
    auto& actors = Bean<ICurrentActorProcessor>();
    Put({20, 0.1f, -60});
    Run(0.5f);
    actors.PlayerExplode({0, 1, 0}, {}, 100, ForceMode::Impulse);
    Run(0.5f);
    actors.PlayerStepOnJumper({0, 14, 0});
    Run(1);
    CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());
    Run(2.5f);
    CHECK(Player().GetPlayerHP() < 0.8f * Player().GetPlayerMaxHP());
    CHECK(Player().IsAlive());
}

TEST_CASE_FIXTURE(Sky, "what drives over him while he gets up throws him down again: he never stands inside it") {
    constexpr float Speed = 4;                              // m/s
    for (const float arrival : {1.2f, 1.8f, 2.4f, 3.0f}) {  // s after his fall
        CAPTURE(arrival);
        Put({20, 0.1f, -60});
        Run(0.5f);
        Player().Explode(Player().GetPlayerID(), -1, Player().GetPlayerPosition(), Vec3::Forward(), 0,
                         DamageType::Simple, 100, ForceMode::Impulse);
        Run(0.5f);
        REQUIRE(Does<IRagdollPlayerActor>());
        const Vec3 place = Player().GetPlayerPosition();
        Object& tank = world.GetScenes().Permanent().Create("Tank");
        tank.Pose().SetPosition({place.x, 1.05f, place.z - Speed * arrival - 3});
        tank.Add<BoxCollider>().SetSize({3, 1.2f, 6});
        auto& body = tank.Add<Body>();
        body.SetMass(40000);
        body.SetGravity(false);
        body.SetVelocity({0, 0, Speed});
        for (int i = 0; i < 300; ++i) {
            Run(Time::Step);
            const Vec3 chest = tank.Pose().PointToLocal(Player().GetPlayerPosition() + Vec3::Up());
            const bool isInside = std::fabs(chest.x) < 1.4f && std::fabs(chest.z) < 2.9f && std::fabs(chest.y) < 0.5f;
            REQUIRE_FALSE((isInside && Does<IDefaultPlayerActor>()));
        }
        tank.Destroy();
        CHECK(RunUntil(12, [&] { return Does<IDefaultPlayerActor>(); }));
    }
}

TEST_CASE_FIXTURE(Sky, "he opens his parachute late and lands on his feet, unhurt and where he steered") {
    FallFrom({20, 80, -200});
    Run(1);
    Tap(InputType::Parachute);
    REQUIRE(Does<IParachutePlayerActor>());
    Run(2);
    CHECK(Sinking() == Approx(5.4).epsilon(0.1));
    const float x = Player().GetPlayerPosition().x;
    Press(InputType::HorizontalMove);
    Run(2);
    Press(InputType::HorizontalMove, 0);
    Run(1);
    CHECK(Player().GetPlayerPosition().x > x + 10);
    REQUIRE(RunUntil(15, [&] { return Does<IDefaultPlayerActor>(); }));
    CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());
    CHECK(Player().GetPlayerVelocity().Length() < 1);
}

TEST_CASE_FIXTURE(Sky, "who takes his parachute off in the air falls on") {
    FallFrom({20, 150, -60});
    Tap(InputType::Parachute);
    Run(0.5f);
    Get<ISlotsManager>().UnequipItem("Clothes/Parachutes/Infantry");
    CHECK(RunUntil(1, [&] { return Does<IFreeFallPlayerActor>(); }));
    Tap(InputType::Parachute);
    CHECK(Does<IFreeFallPlayerActor>());
}

TEST_CASE_FIXTURE(Sky, "water ends a fall and a flight without a scratch") {
    FallFrom({-50, 40, -12});
    CHECK(RunUntil(6, [&] { return Does<ISwimmingPlayerActor>(); }));
    Put({-50, 0.1f, -14});
    Run(0.5f);
    FallFrom({-50, 40, -80});
    Tap(InputType::Parachute);
    CHECK(RunUntil(12, [&] { return Does<ISwimmingPlayerActor>(); }));
    CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());
}

TEST_CASE("below a canopy he can't turn without sinking") {
    using Actor = Zan::Mission::Actor::ParachuteActor::ParachuteMovementController;
    CHECK(Actor::ClampRotation(5, 2.5f, 0, 1.8f) == 0);
    CHECK(Actor::ClampRotation(-5, 2.5f, -5, 2) == Approx(-2.3).epsilon(0.01));
    CHECK(Actor::ClampRotation(0.5f, 2.5f, -5, 2) == 0.5f);
}
