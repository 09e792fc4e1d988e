#include <doctest/doctest.h>

#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/animation/Animator.h"
#include "engine/data/Class.h"
#include "engine/physics/Body.h"
#include "market/slots/ISlotsManager.h"
#include "movement/ability/AbilityInfo.h"
#include "movement/ability/IAbility.h"
#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/fly/IFlyPlayerActor.h"
#include "movement/freefall/IFreeFallPlayerActor.h"
#include "movement/impactlanding/IImpactLandingPlayerActor.h"
#include "movement/ragdoll/IRagdollPlayerActor.h"
#include "movement/rope/IRopeFlyActor.h"
#include "npc/INPCManager.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/content/IDatabaseManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/player/Playground.h"

using namespace Vontra;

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
    const int person = Meet({0.5f, 0.1f, 5});
    Run(0.3f);
    Tap(InputType::Ability1);
    REQUIRE(RunUntil(1, [&] { return !Stands(person); }));
    Run(1);
    CHECK(PlaceOf(person).y > 0.5f);

    SUBCASE("a second tap") { Tap(InputType::Ability1); }
    SUBCASE("put away") { Forget("Ability/Telekinesis"); }
    SUBCASE("knocked down") { Bean<IDefaultPlayerActor>().PlayerExplode({0, 0, -1}, {}, 100, ForceMode::Impulse); }
    Run(1.5f);
    CHECK(PlaceOf(person).y < 0.5f);
}

TEST_CASE_FIXTURE(Gifted,
                  "one press takes off, and the flight ends by a press, a wall, water or for want of a jetpack") {
    Learn("Ability/Fly");
    Run(0.3f);
    Tap(InputType::Ability1);
    REQUIRE(Does<IFlyPlayerActor>());
    Run(1);
    CHECK(Height() < 0.3f);  // he hangs where he is
    Press(InputType::VerticalMove);
    Run(1);
    CHECK(Player().GetPlayerVelocity().Length() == doctest::Approx(8).epsilon(0.02));

    SUBCASE("press") {
        Tap(InputType::Ability1);
        CHECK(Does<IDefaultPlayerActor>());
    }
    SUBCASE("put away") {
        Forget("Ability/Fly");
        CHECK(Does<IDefaultPlayerActor>());
    }
    SUBCASE("a wall hurts only in a sprint") {
        Run(6.5f);
        CHECK(Does<IFlyPlayerActor>());
        Press(InputType::VerticalMove, -1);
        Run(2);
        Press(InputType::Sprint);
        CHECK(RunUntil(4, [&] { return Does<IRagdollPlayerActor>(); }));
    }
    SUBCASE("thrown") {
        Bean<ICurrentActorProcessor>().PlayerExplode({0, 1, 0}, {}, 100, ForceMode::Impulse);
        CHECK(Does<IRagdollPlayerActor>());
        Press(InputType::VerticalMove, 0);
        CHECK(RunUntil(10, [&] { return Does<IDefaultPlayerActor>(); }));
    }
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

TEST_CASE_FIXTURE(Gifted, "his rope draws people to him, and him to walls") {
    Learn("Ability/Rope");
    SUBCASE("somebody") {
        const int person = Meet({0.5f, 0.1f, 12});
        Run(0.3f);
        Tap(InputType::Ability1);
        CHECK(RunUntil(1, [&] { return !Stands(person); }));
        Run(1);
        CHECK(PlaceOf(person).z < 9);
        CHECK(Does<IDefaultPlayerActor>());
    }
    SUBCASE("a wall") {
        Put({0, 0.1f, 35});
        Run(0.3f);
        Tap(InputType::Ability1);
        REQUIRE(RunUntil(1, [&] { return Does<IRopeFlyActor>(); }));
        SUBCASE("he arrives") {
            CHECK(RunUntil(3, [&] { return Does<IDefaultPlayerActor>(); }));
        }
        SUBCASE("he is shot down") {
            Bean<ICurrentActorProcessor>().PlayerExplode({0, 1, 0}, {}, 100, ForceMode::Impulse);
            CHECK(Does<IRagdollPlayerActor>());
        }
        SUBCASE("he forgets how, on the way") {
            Forget("Ability/Rope");
            CHECK(RunUntil(3, [&] { return Does<IDefaultPlayerActor>(); }));
        }
    }
    SUBCASE("nothing within reach costs no breath") {
        Put({60, 0.1f, 200}, 0);
        Run(0.5f);
        Tap(InputType::Ability1);
        Run(1);
        CHECK(Player().GetPlayerStamina() == Player().GetPlayerMaxStamina());
    }
}

TEST_CASE_FIXTURE(Gifted, "he climbs a house, and jumps on to its roof") {
    Learn("Ability/WallClimbing");
    Put({-20, 0.1f, 82});
    Run(0.2f);
    Press(InputType::VerticalMove);
    Run(0.3f);
    CHECK(Does<IDefaultPlayerActor>());  // nobody climbs who stands
    Tap(InputType::Jump);
    REQUIRE(RunUntil(1, [&] { return Does<IWallClimbPlayerActor>(); }));

    SUBCASE("to the top") {
        CHECK(RunUntil(6, [&] { return Height() > 12 && Does<IDefaultPlayerActor>(); }));
        Press(InputType::VerticalMove, 0);
        Press(InputType::VerticalMove);  // new controls begin with nothing held
        Run(0.9f);
        Press(InputType::VerticalMove, 0);
        Run(0.5f);
        CHECK(Height() == doctest::Approx(12).epsilon(0.01));
        CHECK(Player().GetPlayerHP() == Player().GetPlayerMaxHP());
    }
    SUBCASE("he jumps off") {
        Run(1);
        Tap(InputType::Jump);
        CHECK(Does<IDefaultPlayerActor>());
    }
    SUBCASE("he forgets how") {
        Run(1);
        Forget("Ability/WallClimbing");
        CHECK(Does<IDefaultPlayerActor>());
    }
    SUBCASE("he is thrown off") {
        Run(1);
        Bean<ICurrentActorProcessor>().PlayerExplode({0, 0, -1}, {}, 100, ForceMode::Impulse);
        CHECK(Does<IRagdollPlayerActor>());
    }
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
