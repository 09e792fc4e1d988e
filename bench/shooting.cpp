// What fire does at which distance, and what it costs: rays, rockets in the air, and explosions among many things.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/IGameCamera.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/weapon/Projectile.h"
#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/objects/Template.h"
#include "engine/objects/Templates.h"
#include "engine/physics/Physics.h"
#include "npc/INPCManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;

namespace {

using Clock = std::chrono::steady_clock;

struct FiringRange final : engine::Tracked, IProjectileCollisionReceiver {
    FiringRange() {
        world.GetScenes().Load("Menu", LoadMode::Single);
        Run(1);
        GlobalContext::Instance(world).GetBean<IGameModeManager>().RunGameMode("Playground");
        GlobalContext::Instance(world).GetBean<ICanvasManager>().OpenSceneView();
        Run(2);
        Bean<IPlayerManager>().FreezeHp(true);
    }
    template <class T>
    T& Bean() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    struct Frames {
        double average = 0, worst = 0;  // us
    };
    Frames Run(float seconds) {
        Frames frames;
        int count = 0;
        for (float time = 0; time < seconds; time += 0.02f, ++count) {
            const auto start = Clock::now();
            world.RunFrame(0.02f);
            const double took = std::chrono::duration<double, std::micro>(Clock::now() - start).count();
            frames.average += took;
            frames.worst = std::max(frames.worst, took);
        }
        frames.average /= std::max(1, count);
        return frames;
    }
    void Hold(Key key, bool isDown) {
        world.Get<Input>().Push({.kind = isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp, .key = key});
    }
    /// Loaded.
    void Take(const std::string& gun) {
        auto& hand = Bean<IInventoryManager>();
        Bean<Zan::Global::Storage::IStorageManager>().GiveReward({gun, 300});
        const auto equipped = hand.GetAllEquippedWeaponsStuffs();
        for (size_t i = 0; i < equipped.size(); ++i) {
            if (equipped[i].WeaponName == gun) hand.ReplaceWeapon(static_cast<int>(i));
        }
        Run(1);
        hand.StartReloading();
        Run(4);
    }
    void GrenadeStartDelay(Grenade&) override {}
    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult&) override {}

    TestFolder saves;
    App app{{.headless = true, .seed = 1, .saves = saves.path}};
    World& world = app.GetWorld();
};

void Print(const char* name, FiringRange::Frames quiet, FiringRange::Frames busy) {
    std::printf("%-44s %6.0f us a frame more, the worst frame %.0f us\n", name, busy.average - quiet.average,
                busy.worst);
}

void FireEach(FiringRange& range) {
    for (const char* const gun : {"Weapon/SMG/SMG1", "Weapon/Rifle/Rifle1", "Weapon/Shotgun/Shotgun1",
                                  "Weapon/Heavy/MachineGun2", "Weapon/Heavy/RocketLauncher2"}) {
        range.Take(gun);
        const FiringRange::Frames quiet = range.Run(2);
        range.Hold(Key::MouseLeft, true);
        const FiringRange::Frames busy = range.Run(3);
        range.Hold(Key::MouseLeft, false);
        range.Run(3);
        Print(gun, quiet, busy);
    }
}

/// What a shot takes of someone's health, by how far he is: the mean of those that he survives.
void ShootFarther(FiringRange& range) {
    constexpr float Distances[] = {5, 15, 30, 60};
    constexpr int Shots = 12;
    auto& people = range.Bean<INPCManager>();
    auto& hand = range.Bean<IInventoryManager>();
    std::printf("\n%-26s", "health a shot takes, at m");
    for (const float distance : Distances) std::printf("%8.0f", distance);
    for (const char* const gun : {"Weapon/Pistol/Pistol1", "Weapon/SMG/SMG1", "Weapon/Rifle/Rifle1",
                                  "Weapon/Rifle/Rifle2", "Weapon/Shotgun/Shotgun1"}) {
        std::printf("\n%-26s", gun);
        range.Take(gun);
        range.Hold(Key::MouseRight, true);
        for (const float distance : Distances) {
            float taken = 0;
            int fired = 0;
            while (fired < Shots) {
                range.Bean<IPlayerManager>().TeleportPlayer({20, 0.1f, -200}, {}, true);
                const Vec3 place{20, 0, distance - 200};
                const int id = people.SpawnSmartNPC("NPC/Civilian_agressive/Man_strong_1", place, {}, 0);
                for (int look = 0; look < 3; ++look) {  // the camera moves as it turns
                    const Vec3 eye = range.Bean<IGameCamera>().GetShootRay().origin;
                    range.Bean<ICameraManager>().FocusOnTarget({.TargetDirection = place + Vec3(0, 1.1f, 0) - eye});
                    range.Run(0.3f);
                }
                const int loaded = hand.GetLoadedAmmo();
                if (loaded == 0) {
                    range.Run(5);
                    continue;
                }
                range.Hold(Key::MouseLeft, true);
                while (hand.GetLoadedAmmo() == loaded) range.Run(0.02f);
                range.Hold(Key::MouseLeft, false);
                range.Run(0.1f);
                float most = 0;
                const float left = people.GetNPCHealth(id, most);
                taken += most - left;
                fired += std::max(1, loaded - hand.GetLoadedAmmo());
                people.RemoveAllNotQuestActorNPC();
            }
            std::printf("%8.1f", taken / static_cast<float>(fired));
        }
        range.Hold(Key::MouseRight, false);
    }
    std::printf("\n\n");
}

void CastRays(FiringRange& range) {
    constexpr int Rays = 200;
    const LayerMask layers = range.Bean<IShootParametrs>().GetShootLayerMask();
    const auto& physics = range.world.Get<Physics>();
    int hits = 0;
    const auto start = Clock::now();
    for (int i = 0; i < Rays; ++i) {
        const Vec3 way = Quat::Euler(5, static_cast<float>(i) * 1.8f, 0) * Vec3::Forward();
        if (physics.Raycast({{0, 1.4f, 0}, way}, 100, layers)) ++hits;
    }
    std::printf("%-44s %6.0f us, %d of them hit\n", "200 rays",
                std::chrono::duration<double, std::micro>(Clock::now() - start).count(), hits);
}

void FlyRockets(FiringRange& range, FiringRange::Frames quiet) {
    constexpr int Rockets = 50;
    const Template rocket = range.world.GetTemplates().Get("Projectile/Rocket");
    for (int i = 0; i < Rockets; ++i) {
        auto* const projectile = range.Bean<IPoolManager>().GetFromPool<Projectile>(
            rocket, {static_cast<float>(i) * 3 - 75, 60, 0}, Quat::Euler(-60, 0, 0));
        projectile->Launch({.receiver = &range});
    }
    Print("50 rockets in the air", quiet, range.Run(2));
}

void Explode(FiringRange& range) {
    constexpr int Things = 60, Times = 20;
    const Template crate = range.world.GetTemplates().Get("Prop/Crate");
    for (int i = 0; i < Things; ++i) {
        range.Bean<IPoolManager>().GetFromPool(
            crate, {50 + static_cast<float>(i % 8), static_cast<float>(i / 32) * 1.2f, static_cast<float>(i / 8 % 4)});
    }
    range.Run(0.1f);
    double worst = 0, sum = 0;
    for (int i = 0; i < Times; ++i) {
        const auto start = Clock::now();
        range.Bean<IExplosionManager>().InitExplosion(1, ExplosionType::Grenade, {54, 0.5f, 1.5f});
        const double took = std::chrono::duration<double, std::micro>(Clock::now() - start).count();
        worst = std::max(worst, took);
        sum += took;
    }
    std::printf("%-44s %6.0f us each, the worst %.0f us\n", "an explosion among 60 crates", sum / Times, worst);
    std::printf("%-44s worst frame %.0f us\n", "after it", range.Run(1).worst);
}

}  // namespace

int main() {
    FiringRange range;
    const FiringRange::Frames quiet = range.Run(3);
    std::printf("%-44s %6.0f us, the worst %.0f us\n", "a quiet frame", quiet.average, quiet.worst);
    ShootFarther(range);
    FireEach(range);
    CastRays(range);
    FlyRockets(range, range.Run(2));
    Explode(range);
}
