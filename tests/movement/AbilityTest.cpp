#include <doctest/doctest.h>

#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "engine/data/Class.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "movement/ability/AbilityInfo.h"
#include "movement/ability/IAbility.h"
#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/drone/DronePresenter.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/impactlanding/IImpactLandingPlayerActor.h"
#include "movement/rope/IRopeFlyActor.h"
#include "npc/INPCManager.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"

using namespace Vontra;
using Zan::Mission::Ability::Drone::DronePresenter;

namespace {

struct Gifted : Playground {
    void Learn(const char* ability) { Get<IStorageManager>().GiveReward({ability, 1}); }
    void Forget(const char* ability) { Get<ISlotsManager>().UnequipItem(ability); }
    int Meet(Vec3 place) {
        return Bean<INPCManager>().SpawnSmartNPC("NPC/Home/Lvl-1", place, Quat::Euler(0, 180, 0), 0);
    }
    bool Stands(int person) { return Bean<INPCManager>().IsNPCAllRight(person); }
    Vec3 PlaceOf(int person) {
        Vec3 head;
        return Bean<INPCManager>().GetNPCPosition(person, head);
    }
    /// Throws him, and waits until he stands again.
    void KnockDown() {
        Bean<ICurrentActorProcessor>().PlayerExplode({0, 1, 0}, {}, 100, ForceMode::Impulse);
        CHECK(Does<IRagdollPlayerActor>());
        REQUIRE(RunUntil(12, [&] { return Does<IDefaultPlayerActor>(); }));
        Run(0.5f);
    }
    float Height() { return Player().GetPlayerPosition().y; }
};

}  // namespace

TEST_CASE_FIXTURE(Gifted, "each ability of the catalogue has its class, and works in modes that there are") {
    for (const AbilityInfo* const ability : Get<IDatabaseManager>().GetAllInfoByType<AbilityInfo>()) {
        CAPTURE(ability->GetName());
        for (const std::string& mode : ability->affectedActors) CHECK(Class::Find(mode));
        CHECK_NOTHROW(Learn(ability->GetName().c_str()));
    }
    Run(1);
}

TEST_CASE_FIXTURE(Gifted, "who sprints heavily runs people over, and slows nobody down") {
    Learn("Ability/HeavySprint");
    Press(InputType::VerticalMove);
    Press(InputType::Sprint);
    Run(0.5f);
    const int person = Meet(Player().GetPlayerPosition() + Vec3(0, 0, 4));
    CHECK(RunUntil(2, [&] { return !Stands(person); }));
    CHECK(Does<IDefaultPlayerActor>());
    Press(InputType::Sprint, 0);
    Run(0.1f);
    CHECK(Player().GetCurrentPlayerPresenter().GetRigidbody()->Mass() < 100);
}

TEST_CASE_FIXTURE(Gifted, "he lifts somebody with his eyes, and lets him fall however that ends") {
    Learn("Ability/Telekinesis");
    Put({0, 0.1f, 0});
    const auto lift = [&] {
        const int person = Meet(Player().GetPlayerPosition() + Vec3(0.5f, 0, 5));
        Run(0.3f);
        Tap(InputType::Ability1);
        REQUIRE(RunUntil(1, [&] { return !Stands(person); }));
        Run(1);
        CHECK(PlaceOf(person).y > 0.5f);
        return person;
    };
    const auto falls = [&](int person) {
        Run(1.5f);
        const bool isDown = PlaceOf(person).y < 0.5f;
        Bean<INPCManager>().RemoveNPCControl(person);
        return isDown;
    };
    int person = lift();
    Tap(InputType::Ability1);
    CHECK(falls(person));
    person = lift();
    Forget("Ability/Telekinesis");
    CHECK(falls(person));
    Learn("Ability/Telekinesis");
    person = lift();
    KnockDown();
    CHECK(falls(person));
}

TEST_CASE_FIXTURE(Gifted, "one press takes off; a press, a wall, a blow or the want of a jetpack end the flight") {
    Learn("Ability/Fly");
    for (const char* const mode : {GameModeType::None, "Playground"}) {  // he still has it when he comes back
        Get<IGameModeManager>().RunGameMode(mode);
        Run(1);
    }
    Put({0, 0.1f, 0});
    Run(0.3f);
    const auto takeOff = [&] {
        Tap(InputType::Ability1);
        REQUIRE(Does<IFlyPlayerActor>());
    };
    takeOff();
    Run(1);
    CHECK(Height() < 0.3f);  // he hangs where he is
    Tap(InputType::Ability1);
    CHECK(Does<IDefaultPlayerActor>());
    takeOff();
    Forget("Ability/Fly");
    CHECK(Does<IDefaultPlayerActor>());
    Learn("Ability/Fly");
    Run(0.3f);
    takeOff();
    KnockDown();

    takeOff();
    Press(InputType::VerticalMove);
    Run(1);
    CHECK(Player().GetPlayerVelocity().Length() == doctest::Approx(8).epsilon(0.02));
    Run(7);
    CHECK(Does<IFlyPlayerActor>());  // at a wall, which only hurts in a sprint
    Press(InputType::VerticalMove, -1);
    Run(2);
    Press(InputType::Sprint);
    CHECK(RunUntil(4, [&] { return Does<IRagdollPlayerActor>(); }));
}

TEST_CASE_FIXTURE(Gifted, "a kick throws who is in front, and the next one has to wait") {
    Learn("Ability/Kick");
    Learn("Ability/SuperKick");
    const int first = Meet({0, 0.1f, 1.2f});
    Run(0.1f);
    Tap(InputType::Ability1);
    REQUIRE(RunUntil(1, [&] { return !Stands(first); }));
    const float stamina = Player().GetPlayerStamina();
    CHECK(stamina < Player().GetPlayerMaxStamina());
    Press(InputType::Ability2);  // the other kick is ready, but he isn't
    Run(0.5f);
    CHECK(Player().GetPlayerStamina() >= stamina);
    Run(1.5f);
    CHECK(Player().GetPlayerStamina() < Player().GetPlayerMaxStamina());
    CHECK(PlaceOf(first).z > 2);
}

TEST_CASE_FIXTURE(Gifted, "a super kick sends a car away") {
    Learn("Ability/SuperKick");
    ParkCar(world, "Vehicle/CarFullsize/9", {17.2f, 0.05f, -78}, 180);
    Put({17.2f, 0.1f, -81.6f});
    Run(0.5f);
    const auto car = [&] {
        return world.Get<Physics>().Raycast({{17.2f, 0.7f, -82}, Vec3::Forward()}, 20, LayerMask{8});
    };
    const auto before = car();
    REQUIRE(before);
    Tap(InputType::Ability1);
    Run(2);
    const auto after = car();
    CHECK((!after || after->distance > before->distance + 2));
}

TEST_CASE_FIXTURE(Gifted, "a drone comes, shoots with him and leaves") {
    Learn("Ability/Drone");
    const auto drone = [&] { return FindComponentAnywhere<DronePresenter>(world); };
    REQUIRE(RunUntil(3, [&] { return drone(); }));
    Run(1);
    CHECK(Distance(drone()->Pose().Position(), Player().GetPlayerPosition()) < 4);
    const int person = Meet({0.5f, 0.1f, 8});
    Press(InputType::Shoot);
    CHECK(RunUntil(5, [&] { return !Stands(person); }));
    Press(InputType::Shoot, 0);

    Learn("Ability/Fly");  // a drone doesn't follow him into the air
    Run(0.3f);
    Tap(InputType::Ability1);
    CHECK(RunUntil(3, [&] { return !drone(); }));
    Tap(InputType::Ability1);
    CHECK(RunUntil(3, [&] { return drone(); }));
    Forget("Ability/Drone");
    CHECK_FALSE(drone());
}

TEST_CASE_FIXTURE(Gifted, "his rope draws people to him, and him to walls") {
    Learn("Ability/Rope");
    Put({60, 0.1f, 200});
    Run(0.5f);
    Tap(InputType::Ability1);  // nothing is within reach: that costs no breath
    Run(2);
    CHECK(Player().GetPlayerStamina() == Player().GetPlayerMaxStamina());

    const int person = Meet({60.5f, 0.1f, 212});
    Run(0.3f);
    Tap(InputType::Ability1);
    CHECK(RunUntil(1, [&] { return !Stands(person); }));
    Run(1);
    CHECK(PlaceOf(person).z < 209);
    CHECK(Does<IDefaultPlayerActor>());

    const auto shoot = [&] {
        Put({0, 0.1f, 35});
        Run(1);
        Tap(InputType::Ability1);
        REQUIRE(RunUntil(1, [&] { return Does<IRopeFlyActor>(); }));
    };
    shoot();
    CHECK(RunUntil(3, [&] { return Does<IDefaultPlayerActor>(); }));
    CHECK(Player().GetPlayerPosition().z > 55);
    shoot();
    Forget("Ability/Rope");  // on the way: he arrives
    CHECK(RunUntil(3, [&] { return Does<IDefaultPlayerActor>(); }));
    Learn("Ability/Rope");
    shoot();
    KnockDown();
}

TEST_CASE_FIXTURE(Gifted, "he climbs a house, and jumps on to its roof") {
    Learn("Ability/WallClimbing");
    const auto climb = [&] {
        Press(InputType::VerticalMove, 0);
        Put({-20, 0.1f, 82});
        Run(0.5f);
        Press(InputType::VerticalMove);
        Run(0.3f);
        CHECK(Does<IDefaultPlayerActor>());  // nobody climbs who stands
        Tap(InputType::Jump);
        REQUIRE(RunUntil(1, [&] { return Does<IWallClimbPlayerActor>(); }));
        Run(0.5f);
    };
    climb();
    CHECK(RunUntil(6, [&] { return Height() > 12 && Does<IDefaultPlayerActor>(); }));
    Press(InputType::VerticalMove, 0);
    Press(InputType::VerticalMove);  // new controls begin with nothing held
    Run(0.9f);
    Press(InputType::VerticalMove, 0);
    Run(0.5f);
    CHECK(Height() == doctest::Approx(12).epsilon(0.01));
    CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());

    for (const float side : {-1.0f, 1.0f}) {  // round both corners
        CAPTURE(side);
        climb();
        Press(InputType::VerticalMove, 0);
        Press(InputType::HorizontalMove, side);
        CHECK(RunUntil(6, [&] { return Player().GetPlayerPosition().z > 86; }));
        CHECK(Does<IWallClimbPlayerActor>());
        Press(InputType::HorizontalMove, 0);
        Tap(InputType::Jump);
    }

    climb();
    Tap(InputType::Jump);  // off the wall
    CHECK(Does<IDefaultPlayerActor>());
    climb();
    CHECK(Player().TeleportPlayer({-20, 0.1f, 70}, {}, true));
    CHECK(Does<IDefaultPlayerActor>());
    climb();
    Forget("Ability/WallClimbing");
    CHECK(Does<IDefaultPlayerActor>());
    Learn("Ability/WallClimbing");
    climb();
    KnockDown();
}

TEST_CASE_FIXTURE(Gifted, "who lands like a bomb is unhurt, and alone") {
    Learn("Ability/ImpactLanding");
    const int person = Meet({2, 0.1f, 11});
    Put({0, 30, 0});
    REQUIRE(RunUntil(3, [&] { return Does<IImpactLandingPlayerActor>(); }));
    CHECK(Height() < 8);
    CHECK(RunUntil(3, [&] { return Does<IDefaultPlayerActor>(); }));
    CHECK_FALSE(Stands(person));
    CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());
}
