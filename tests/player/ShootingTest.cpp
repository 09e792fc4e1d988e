#include <doctest/doctest.h>

#include <algorithm>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/IGameCamera.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/container/SceneContext.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"
#include "tests/Heard.h"

using namespace Vontra;

namespace {

struct Playground : Game {
    Playground() {
        Get<IGameModeManager>().RunGameMode("Playground");
        Get<ICanvasManager>().OpenSceneView();
        Run(1.5f);
    }
};

/// The player among targets, with his own hands on mouse and keys.
struct FiringRange : Playground {
    FiringRange() {
        player.FreezeHp(true);
        player.TeleportPlayer({-60, 0.1f, -60}, {}, true);
        Run(0.5f);
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    void Take(const std::string& weapon) {
        Get<Zan::Global::Storage::IStorageManager>().GiveReward({weapon, 60});
        const auto equipped = hand.GetAllEquippedWeaponsStuffs();
        for (size_t i = 0; i < equipped.size(); ++i) {
            if (equipped[i].WeaponName == weapon) hand.ReplaceWeapon(static_cast<int>(i));
        }
        Run(0.3f);
        hand.StartReloading();
        Run(4.5f);
        REQUIRE(hand.GetLoadedAmmo() > 0);
    }
    void Hold(Key key, bool isDown) {
        world.Get<Input>().Push({.kind = isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp, .key = key});
    }
    void Fire(float seconds) {
        Hold(Key::MouseLeft, true);
        Run(seconds);
        Hold(Key::MouseLeft, false);
        Run(0.1f);
    }
    /// On the ground under the crosshair.
    Vec3 Ahead(float distance) {
        const Ray ray = Bean<IGameCamera>().GetShootRay();
        const Vec3 place = ray.origin + ray.direction * distance;
        return {place.x, 0, place.z};
    }

    IPlayerManager& player = Bean<IPlayerManager>();
    IInventoryManager& hand = Bean<IInventoryManager>();
    INPCManager& people = Bean<INPCManager>();
};

}  // namespace

TEST_CASE_FIXTURE(FiringRange, "every kind of gun hits who stands under the crosshair, and nobody beside him") {
    for (const char* const weapon :
         {"Weapon/Pistol/Pistol1", "Weapon/SMG/SMG1", "Weapon/Rifle/Rifle1", "Weapon/Shotgun/Shotgun1",
          "Weapon/Heavy/MachineGun1", "Weapon/Heavy/RocketLauncher1", "Weapon/Heavy/GrenadeLauncher1"}) {
        CAPTURE(std::string(weapon));
        Take(weapon);
        Hold(Key::MouseRight, true);
        Run(0.7f);
        const Vec3 place = Ahead(12), aside = Cross(Vec3::Up(), Bean<IGameCamera>().GetGameCameraForward().Flat());
        const int target = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", place, {}, 0);
        const int beside = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", place + aside.Normalized() * 25, {}, 0);
        Run(0.1f);
        const auto health = [&](int id) {
            float most = 0;
            return people.GetNPCHealth(id, most) / most;
        };
        const int loaded = hand.GetLoadedAmmo();
        for (int i = 0; i < 8 && people.IsNPCAllRight(target); ++i) Fire(0.7f);
        CHECK(hand.GetLoadedAmmo() < loaded);
        CHECK((!people.IsNPCAllRight(target) || health(target) < 1));
        CHECK(people.IsNPCAllRight(beside));
        CHECK(health(beside) == 1);
        Hold(Key::MouseRight, false);
        people.RemoveAllNotQuestActorNPC();
        Bean<IPoliceManager>().ResetCriminalPoints();
        Run(1);
    }
}

TEST_CASE_FIXTURE(FiringRange, "a shot leaves at once, and as many follow as the gun can fire") {
    Take("Weapon/SMG/SMG1");
    auto shots = Hear<PlayerShootEvent>(Bean<IPlayerShootManager>());
    Hold(Key::MouseLeft, true);
    Run(0.06f);
    CHECK(shots.all.size() == 1);
    Run(1.94f);
    Hold(Key::MouseLeft, false);
    Run(0.5f);
    const size_t fired = shots.all.size();
    CHECK(fired >= 20);  // it fires ten a second
    Run(0.5f);
    CHECK(shots.all.size() == fired);
}

TEST_CASE_FIXTURE(FiringRange, "the wheel changes the weapon by its number, while the game waits") {
    Take("Weapon/Pistol/Pistol1");
    Take("Weapon/Rifle/Rifle1");
    const auto press = [&](Key key) {
        Hold(key, true);
        Hold(key, false);
        Run(0.3f);
    };
    const int rifle = hand.GetCurrentWeaponIndex();
    REQUIRE(rifle > 1);
    press(Key::Tab);
    const double now = world.GetTime().Now();
    Run(1);
    CHECK(world.GetTime().Now() == now);
    press(Key::Digit2);
    CHECK(hand.GetCurrentWeaponIndex() == 1);
    CHECK(world.GetTime().Now() > now);
}

TEST_CASE_FIXTURE(FiringRange, "a shot of the best submachine guns goes on to who stands beside its target") {
    Take("Weapon/SMG/SMG1");
    Hold(Key::MouseRight, true);
    Run(0.7f);
    const Vec3 place = Ahead(12),
               aside = Cross(Vec3::Up(), Bean<IGameCamera>().GetGameCameraForward().Flat()).Normalized();
    for (int level = 0; level < 10; ++level) Bean<IWeaponModsManager>().UpgradeWeapon("Weapon/SMG/SMG1");
    const auto isHurt = [&](int id) {
        float most = 0;
        return !people.IsNPCAllRight(id) || people.GetNPCHealth(id, most) < most;
    };
    long hurt = 0;
    for (int i = 0; i < 5 && hurt < 2; ++i) {  // where it goes on to is chance, and so whether somebody is in its way
        people.RemoveAllNotQuestActorNPC();
        std::vector<int> ids;
        for (const float distance : {0.0f, 2.0f, 4.0f}) {
            ids.push_back(people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", place + aside * distance, {}, 0));
        }
        Fire(0.1f);
        hurt = std::ranges::count_if(ids, isHurt);
    }
    CHECK(hurt > 1);
}

TEST_CASE_FIXTURE(FiringRange,
                  "a shot of the best pistols rebounds from a wall, and hits who stands out of sight of it") {
    constexpr const char* Gun = "Weapon/Pistol/Pistol1";
    for (int level = 0; level < 10; ++level) Bean<IWeaponModsManager>().UpgradeWeapon(Gun);
    player.TeleportPlayer({-7, 0.1f, 52}, Quat::Euler(0, 45, 0), true);  // the wall is before him, across his way
    Bean<ICameraManager>().FocusOnTarget({.TargetDirection = Quat::Euler(0, 45, 0) * Vec3::Forward()});
    Take(Gun);
    Hold(Key::MouseRight, true);
    Run(0.7f);
    const Ray ray = Bean<IGameCamera>().GetShootRay();
    const auto wall = world.Get<Physics>().Raycast(ray, 30, Bean<IShootParametrs>().GetShootLayerMask());
    REQUIRE(wall);
    const Vec3 back = ray.direction - wall->normal * (2 * Dot(ray.direction, wall->normal));
    const auto isHurt = [&](int id) {
        float most = 0;
        return !people.IsNPCAllRight(id) || people.GetNPCHealth(id, most) < most;
    };
    std::vector<int> ids;
    for (int i = 0; i < 6 && std::ranges::none_of(ids, isHurt); ++i) {  // who hears a shot runs away
        const Vec3 place = wall->point + back * 3;
        ids.push_back(people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", {place.x, 0, place.z}, {}, 0));
        Fire(0.1f);
    }
    CHECK(std::ranges::any_of(ids, isHurt));
}

TEST_CASE_FIXTURE(FiringRange, "whoever was thrown down by a blast shoots from the gun in his hand again") {
    Take("Weapon/Heavy/RocketLauncher1");
    const auto look = [&](float down) {
        Bean<ICameraManager>().FocusOnTarget({.TargetDirection = Quat::Euler(down, 0, 0) * Vec3::Forward()});
        Run(0.5f);
    };
    look(35);
    Fire(0.4f);
    Run(0.5f);
    REQUIRE(player.GetNPCTargetOffset() == Vec3());  // he lies there
    Run(5);
    hand.StartReloading();
    Run(4.5f);
    look(3);
    const Vec3 muzzle = player.GetCurrentPlayerPresenter().GetMuzzleTransform()->Pose().Position();
    REQUIRE(Distance(muzzle, player.GetPlayerPosition()) < 3);
    Hold(Key::MouseRight, true);
    Run(0.7f);
    const int target = people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", Ahead(12), {}, 0);
    Run(0.1f);
    Fire(1.5f);
    CHECK_FALSE(people.IsNPCAllRight(target));
}
