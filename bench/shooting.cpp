// What fire costs: rays, rockets in the air, and explosions among many things.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "combat/explosion/IExplosionManager.h"
#include "combat/inventory/IInventoryManager.h"
#include "combat/weapon/Projectile.h"
#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/objects/Template.h"
#include "engine/objects/Templates.h"
#include "player/manager/IPlayerManager.h"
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
    auto& storage = range.Bean<Zan::Global::Storage::IStorageManager>();
    auto& hand = range.Bean<IInventoryManager>();
    for (const char* const gun : {"Weapon/SMG/SMG1", "Weapon/Rifle/Rifle1", "Weapon/Shotgun/Shotgun1",
                                  "Weapon/Heavy/MachineGun2", "Weapon/Heavy/RocketLauncher2"}) {
        storage.GiveReward({gun, 300});
        const auto equipped = hand.GetAllEquippedWeaponsStuffs();
        for (size_t i = 0; i < equipped.size(); ++i) {
            if (equipped[i].WeaponName == gun) hand.ReplaceWeapon(static_cast<int>(i));
        }
        range.Run(1);
        hand.StartReloading();
        range.Run(4);
        const FiringRange::Frames quiet = range.Run(2);
        Input& input = range.world.Get<Input>();
        input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::MouseLeft});
        const FiringRange::Frames busy = range.Run(3);
        input.Push({.kind = InputEvent::Kind::KeyUp, .key = Key::MouseLeft});
        range.Run(3);
        Print(gun, quiet, busy);
    }
}

void FlyRockets(FiringRange& range, FiringRange::Frames quiet) {
    constexpr int rockets = 50;
    const Template rocket = range.world.GetTemplates().Get("Projectile/Rocket");
    for (int i = 0; i < rockets; ++i) {
        auto* const projectile = range.Bean<IPoolManager>().GetFromPool<Projectile>(
            rocket, {static_cast<float>(i) * 3 - 75, 60, 0}, Quat::Euler(-60, 0, 0));
        projectile->Launch({.receiver = &range});
    }
    Print("50 rockets in the air", quiet, range.Run(2));
}

void Explode(FiringRange& range) {
    constexpr int things = 60, times = 20;
    const Template crate = range.world.GetTemplates().Get("Prop/Crate");
    for (int i = 0; i < things; ++i) {
        range.Bean<IPoolManager>().GetFromPool(
            crate, {50 + static_cast<float>(i % 8), static_cast<float>(i / 32) * 1.2f, static_cast<float>(i / 8 % 4)});
    }
    range.Run(0.1f);
    double worst = 0, sum = 0;
    for (int i = 0; i < times; ++i) {
        const auto start = Clock::now();
        range.Bean<IExplosionManager>().InitExplosion(1, ExplosionType::Grenade, {54, 0.5f, 1.5f});
        const double took = std::chrono::duration<double, std::micro>(Clock::now() - start).count();
        worst = std::max(worst, took);
        sum += took;
    }
    std::printf("%-44s %6.0f us each, the worst %.0f us\n", "an explosion among 60 crates", sum / times, worst);
    std::printf("%-44s worst frame %.0f us\n", "after it", range.Run(1).worst);
}

}  // namespace

int main() {
    FiringRange range;
    const FiringRange::Frames quiet = range.Run(3);
    std::printf("%-44s %6.0f us, the worst %.0f us\n", "a quiet frame", quiet.average, quiet.worst);
    FireEach(range);
    FlyRockets(range, range.Run(2));
    Explode(range);
}
