#include <doctest/doctest.h>

#include <algorithm>

#include "combat/explosion/IExplosionManager.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/ui/graphics/Text.h"
#include "movement/skateboard/ISkateBoardPlayerActor.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/exp/IExpManager.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/items/ItemInfo.h"
#include "services/storage/IStorageManager.h"
#include "tests/Heard.h"
#include "tests/player/Mission.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"
#include "world/map/MapPlacesHelper.h"

using namespace Vontra;
using doctest::Approx;

namespace {

template <class Place>
struct PlayerIn : Place {
    IPlayerManager& player = this->template Bean<IPlayerManager>();
    IInputManager& input = this->template Get<IInputManager>();

    void Hurt(float damage, DamageType type = DamageType::Blunt) {
        player.Hit(player.GetPlayerID(), -1, damage, type, player.GetPlayerPosition() + Vec3::Up(), Vec3::Forward(),
                   BodyPartType::Body);
    }
    bool IsLimp() { return player.GetCurrentPlayerPresenter().UsedModelType() == PlayerModelType::Ragdoll; }
    PlayerIn() {
        player.TeleportPlayer({20, 0.1f, -56}, {}, true);
        this->template Get<IStorageManager>().SetItemCount(ItemNames::SmallMedkit, 0);  // it would save him
    }
};
using PlayerFixture = PlayerIn<Playground>;
using PlayerInCity = PlayerIn<Mission>;

}  // namespace

TEST_CASE_FIXTURE(PlayerFixture, "armour takes a part of each hit, and health comes back") {
    Hurt(20);
    CHECK(player.GetPlayerHP() == Approx(80));
    player.AddArmor(10);
    Hurt(50);  // 15 of it go into 5 points of armour
    CHECK(player.GetPlayerHP() == Approx(45));
    CHECK(player.GetPlayerArmor() == Approx(5));
    Hurt(100, DamageType::Slice);  // the armour would have taken 30 with 10 points, and has 5
    CHECK(player.GetPlayerArmor() == 0);
    CHECK_FALSE(player.IsAlive());
}

TEST_CASE_FIXTURE(PlayerInCity, "who dies lies there, and finds himself where that death leads") {
    const auto deaths = Hear<PlayerDieEvent>(player);
    player.FreezeHp(true);
    Hurt(500);
    player.CallDie();
    CHECK(player.IsAlive());
    player.FreezeHp(false);
    Hurt(500, DamageType::Water);
    Hurt(500);
    CHECK(deaths.all.size() == 1);
    CHECK(IsLimp());
    Run(12);  // time goes slower meanwhile
    CHECK(player.IsAlive());
    CHECK_FALSE(IsLimp());
    CHECK(player.GetPlayerHP() == player.GetPlayerMaxHP());
    const auto* const places = FindComponentAnywhere<MapPlacesHelper>(world, Inactive::Included);
    const Vec3 hospital = places->GetMapPlacePoint(PlaceType::Hospital).Pose().Position();  // the last hit counts
    CHECK(Distance(player.GetPlayerPosition(), hospital) < 1);
}

TEST_CASE_FIXTURE(PlayerFixture, "his body keeps its shape however often he is knocked down") {
    player.TeleportPlayer({20, 0.2f, -60}, Quat::Euler(0, 37, 0), true);
    player.FreezeHp(true);
    for (int i = 0; i < 12; ++i) {
        Bean<ICurrentActorProcessor>().PlayerExplode(Vec3::Up(), DamageType::Blunt, 0, ForceMode::Impulse);
        Run(12);
        REQUIRE_FALSE(IsLimp());
    }
    const Quat turn = player.GetCurrentPlayerPresenter().GetBodyPart(HumanBone::Head)->Pose().Rotation();
    CHECK(turn.x * turn.x + turn.y * turn.y + turn.z * turn.z + turn.w * turn.w == Approx(1));
}

TEST_CASE_FIXTURE(PlayerFixture, "who is shot, runs on and meets grenades flies some metres, in one piece") {
    player.FreezeHp(true);
    const Vec3 place(20, 0.1f, -60);
    constexpr struct {
        float away;
        int grenades;
    } cases[] = {{0, 1}, {4, 1}, {15, 1}, {0, 3}};
    for (const auto [away, grenades] : cases) {
        CAPTURE(away);
        CAPTURE(grenades);
        player.TeleportPlayer(place - Vec3(away, 0, 0), {}, true);
        Run(0.5f);
        Hurt(1);
        player.TeleportPlayer(place, {}, true);
        Run(0.5f);
        for (int i = 0; i < grenades; ++i) {
            Bean<IExplosionManager>().InitExplosion(-1, ExplosionType::Grenade, place + Vec3(1, 0, 0));
        }
        REQUIRE(IsLimp());
        float farthest = 0, longest = 0;  // m, from that place and from his hips to his head
        RunUntil(12, [&] {
            const auto at = [&](HumanBone bone) {
                return player.GetCurrentPlayerPresenter().GetBodyPart(bone)->Pose().Position();
            };
            farthest = std::max(farthest, Distance(player.GetPlayerPosition(), place));
            longest = std::max(longest, Distance(at(HumanBone::Head), at(HumanBone::Hips)));
            return !IsLimp();
        });
        CHECK_FALSE(IsLimp());
        CHECK(farthest < 15);
        CHECK(longest < 0.9f);
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "he runs as long as his breath lasts, and jumps with what is left") {
    input.RaiseInputEvent(InputType::HorizontalMove, 1);
    Run(1);
    const Vec3 start = player.GetPlayerPosition();
    Run(1);
    CHECK(Distance(player.GetPlayerPosition(), start) == Approx(6).epsilon(0.1));
    input.RaiseInputEvent(InputType::Sprint, 1);
    Run(2);
    const float breath = player.GetPlayerStamina();
    CHECK(breath == Approx(100 - 0.16f * 100).epsilon(0.05));
    CHECK(player.GetPlayerVelocity().Length() == Approx(7.2f).epsilon(0.1));
    Run(12);
    CHECK(player.IsExhausted());
    input.RaiseInputEvent(InputType::Sprint, 0);
    Run(12);
    CHECK_FALSE(player.IsExhausted());
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "what has bumped into him doesn't turn him any longer, and blows don't hold him in the air") {
    Run(0.5f);
    FindComponent<Body>(player.GetCurrentPlayerPresenter().GetTransform())->SetAngularVelocity({0, 8, 0});
    input.RaiseInputEvent(InputType::VerticalMove, 1);
    Run(2);
    CHECK(player.GetPlayerPosition().x == Approx(20).epsilon(0.02));
    input.RaiseInputEvent(InputType::VerticalMove, 0);
    input.RaiseInputEvent(InputType::Shoot, 1);
    Run(0.2f);
    player.TeleportPlayer({20, 1.5f, -56}, {}, true);
    Run(1);
    CHECK(player.GetPlayerPosition().y < 0.1f);
}

TEST_CASE_FIXTURE(PlayerFixture, "who draws a gun in the middle of a blow ends it") {
    Get<IStorageManager>().GiveReward({"Weapon/Pistol/Pistol1", 20});
    Run(1);
    auto& inventory = Bean<IInventoryManager>();
    inventory.ReplaceWeapon(0);
    input.RaiseInputEvent(InputType::Shoot, 1);
    Run(0.2f);
    CHECK(player.IsAttacking());
    input.RaiseInputEvent(InputType::Shoot, 0);
    inventory.ReplaceWeapon(inventory.GetAllEquippedWeaponsStuffs().size() - 1);
    CHECK_FALSE(player.IsAttacking());
    Run(2);
}

TEST_CASE_FIXTURE(PlayerFixture, "a fall hurts before it kills") {
    const auto fallFrom = [&](float height) {
        player.TeleportPlayer({20, height, -56}, {}, true);
        Run(0.2f);
        Run(3);
        return player.GetPlayerHP();
    };
    CHECK(fallFrom(2) == player.GetPlayerMaxHP());
    const float health = fallFrom(6);
    CHECK(health < 80);
    CHECK(health > 30);
}

TEST_CASE_FIXTURE(PlayerFixture, "what he learns raises his level, heals him and gives skill points") {
    auto& experience = Bean<IExpManager>();
    auto& storage = Get<IStorageManager>();
    const int points = storage.SkillPoints();
    Hurt(50);
    experience.AddExperience(120);
    CHECK(experience.GetCurrentLevel() == 2);
    CHECK(storage.SkillPoints() == points + 5);
    CHECK(player.GetPlayerHP() == player.GetPlayerMaxHP());
    experience.AddExperience(ExperienceGainEventType::KillNpc);  // 3, and a tenth for two levels
    CHECK(experience.GetLevelProgress() == Approx(3.3f / 230));
}

TEST_CASE("a key moves him in the next physics step") {
    const auto thigh = [](bool isPressed) {
        PlayerFixture game;
        game.Run(1);
        if (isPressed) game.input.RaiseInputEvent(InputType::VerticalMove, 1);
        game.Run(0.04f);  // a step, and the frame that shows it
        return game.player.GetCurrentPlayerPresenter().GetBodyPart(HumanBone::LeftUpperLeg)->Pose().LocalRotation();
    };
    CHECK(Angle(thigh(false), thigh(true)) > 0.1f);
}

TEST_CASE_FIXTURE(PlayerFixture, "who leaves one of two cars can get into the other, beside which he still stands") {
    ParkCar(world, "Vehicle/CarMedium/1", {17.2f, 0.05f, -78}, 180);
    ParkCar(world, "Vehicle/CarMedium/1", {21.6f, 0.05f, -78}, 180);
    for (const float x : {15.2f, 19.4f, 15.2f}) {
        Put({x, 0.1f, -78});
        Run(0.5f);
    }
    Tap(InputType::Interact);
    CHECK(RunUntil(5, [&] { return player.IsPlayerCarDrive(); }));
}

TEST_CASE_FIXTURE(PlayerFixture, "nobody is asked to get into a car that is gone") {
    Get<ICanvasManager>().OpenSceneView();
    Put({15.2f, 0.1f, -78});
    Run(0.5f);
    SUBCASE("on foot") {}
    SUBCASE("on his skateboard") {
        Tap(InputType::Interact);
        Run(0.7f);
        REQUIRE(Does<ISkateBoardPlayerActor>());
    }
    const auto isAsked = [&] {
        const Object* const hint = FindShown(world, "InteractText");
        return hint && FindComponent<Text>(*hint)->GetText() == "Get in";
    };
    const int car = ParkCar(world, "Vehicle/CarMedium/1", {17.2f, 0.05f, -78}, 180);
    Run(0.5f);
    REQUIRE(isAsked());
    Bean<ITrafficManager>().RemoveVehicleControl(car);
    ParkCar(world, "Vehicle/CarMedium/1", {17.2f, 0.05f, -66}, 180);  // takes its body from the pool
    Run(0.1f);
    CHECK_FALSE(isAsked());
}
