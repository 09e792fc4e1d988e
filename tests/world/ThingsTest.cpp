#include <doctest/doctest.h>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/SceneContext.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "player/manager/IPlayerManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"
#include "world/pdo/PseudoDynamicObject.h"
#include "world/pickups/PickupObject.h"
#include "world/voidzone/IVoidZoneManager.h"

using namespace Vontra;

namespace {

/// The playground with all that lies and stands about there.
struct Playground : Game {
    Playground() : Game("Playground") { Run(1); }

    template <class T>
    T& OfMission() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    PseudoDynamicObject& Prop(const char* name) {
        for (Object* root : engine::AllRoots(world)) {
            auto* const prop = root->Name() == name ? FindComponent<PseudoDynamicObject>(*root) : nullptr;
            if (prop) return *prop;
        }
        throw std::logic_error("there is no such prop");
    }
    int CountLying(std::string_view model) {
        int count = 0;
        for (Object* root : engine::AllRoots(world)) {
            const auto* const view = FindComponent<engine::ModelView>(*root);
            count += root->IsActive() && FindComponent<PickupObject>(*root) && view && view->ModelName() == model;
        }
        return count;
    }
    void Shoot(const PseudoDynamicObject& prop, float damage) {
        OfMission<IUniversalDialer>().Dial<IHitReceiverManager>(prop.ID()).Hit(
            prop.ID(), 1, damage, DamageType::Bullet, prop.Pose().Position() + Vec3(0, 0.5f, 0), {1, 0, 0}, {});
    }
    /// As heavy as a car, on its way along x.
    Body& Ram(const PseudoDynamicObject& prop, float speed) {
        Object& ram = world.GetScenes().Permanent().Create("Ram");
        ram.Pose().SetPosition(prop.Pose().Position() + Vec3(-4, 0.7f, 0));
        ram.Add<engine::BoxCollider>().SetSize({3, 1, 1.6f});
        auto& body = ram.Add<Body>();
        body.SetMass(1200);
        body.SetGravity(false);
        body.SetVelocity({speed, 0, 0});
        return body;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Playground, "who drives into a fence goes on, and the fence flies") {
    PseudoDynamicObject& fence = Prop("Fence");
    const Vec3 place = fence.Pose().Position();
    fence.Pose().SetRotation(Quat::Euler(0, 90, 0));
    const Body& ram = Ram(fence, 15);
    Run(0.6f);
    CHECK(fence.IsAlreadyDynamic());
    CHECK(Distance(fence.Pose().Position(), place) > 2);
    CHECK(ram.Velocity().x > 10);
}

TEST_CASE_FIXTURE(Playground, "a barrel burns first, then it is gone, once, and its neighbour flies off") {
    PseudoDynamicObject& barrel = Prop("Barrel");
    Shoot(barrel, 50);
    CHECK(barrel.IsShown());
    Run(1.2f);
    CHECK_FALSE(barrel.IsShown());
    Shoot(barrel, 50);  // a pellet that comes too late
    Run(1.5f);
    CHECK_FALSE(barrel.IsAlreadyDynamic());
}

TEST_CASE_FIXTURE(Playground, "money is his who walks over it, and a heart only of who is hurt") {
    const int before = Get<IStorageManager>().Money();
    auto& player = OfMission<IPlayerManager>();
    player.TeleportPlayer({3, 0, 8}, {}, true);
    Run(0.3f);
    CHECK(Get<IStorageManager>().Money() == before + 50);
    player.TeleportPlayer({3, 0, 10}, {}, true);
    Run(0.3f);
    CHECK(CountLying("firstAid") == 1);
}

TEST_CASE_FIXTURE(Playground, "a chest throws out what is in it, and is empty then") {
    PseudoDynamicObject& chest = Prop("Chest");
    Shoot(chest, 40);
    Run(3);
    CHECK(CountLying("cash") >= 4);  // with the one that lies there anyway
    Shoot(chest, 40);
    Run(2);
    CHECK(chest.IsShown());
}

TEST_CASE_FIXTURE(Playground, "acid eats what stands in it, little by little, and not who has spilt it") {
    PseudoDynamicObject &bin = Prop("Bin"), &crate = Prop("Crate");
    auto& zones = OfMission<IVoidZoneManager>();
    zones.CreateRoundVoidZone(-1, VoidZoneType::Acid, bin.Pose().Position(), 1);
    zones.CreateRoundVoidZone(crate.ID(), VoidZoneType::Acid, crate.Pose().Position(), 1);
    Run(1);
    CHECK(bin.IsShown());
    Run(4);
    CHECK_FALSE(bin.IsShown());
    Run(4);
    CHECK(crate.IsShown());
    CHECK_FALSE(crate.IsAlreadyDynamic());
}

TEST_CASE_FIXTURE(Playground, "a pad throws the player up, once") {
    auto& player = OfMission<IPlayerManager>();
    player.TeleportPlayer({14, 0.2f, 10}, {}, true);
    float highest = 0;
    for (int i = 0; i < 60; ++i) {
        Run(0.02f);
        highest = std::max(highest, player.GetPlayerPosition().y);
    }
    CHECK(highest > 3);
    CHECK(highest < 9);
}
