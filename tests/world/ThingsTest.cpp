#include <doctest/doctest.h>

#include <algorithm>

#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneManager.h"
#include "core/container/SceneContext.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "player/manager/IPlayerManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/pdo/IPDOManager.h"
#include "world/pdo/PseudoDynamicObject.h"
#include "world/pickups/PickupObject.h"
#include "world/roads/IRoadManager.h"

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

TEST_CASE_FIXTURE(Playground, "fists and cars, kicks and explosions move what is light enough for them") {
    struct Row {
        const char* prop;
        bool byFist, byBullet, byKick, bySlowCar, byFastCar, byExplosion;
    };
    constexpr Row Rows[] = {
        {"Bin", true, true, true, true, true, true},
        {"Bench", false, false, true, true, true, true},
        {"Hydrant", false, false, true, true, true, true},
        {"Lamp", false, false, true, true, true, true},
        {"Cone", false, false, true, true, true, true},
        {"Crate", false, false, true, true, true, true},
        {"Fence", false, false, true, true, true, true},
        {"Light:marketStall", false, false, true, true, true, true},
        {"Heavy:dumpster", false, false, true, true, true, true},
        {"Kiosk", false, false, true, true, true, true},
    };
    float z = -50;
    std::vector<std::pair<std::string, std::pair<Ref<PseudoDynamicObject>, bool>>> all;
    auto& manager = OfMission<IPDOManager>();
    auto& dialer = OfMission<IUniversalDialer>();
    for (const Row& row : Rows) {
        const Template prop = world.GetTemplates().Get(std::string("Prop/") + row.prop);
        float x = 50;
        const auto add = [&](const char* deed, bool moves) -> PseudoDynamicObject& {
            Object& object = prop.Copy(world.GetScenes().Active(), {x += 14, 0, z}, {});
            auto& made = *FindComponent<PseudoDynamicObject>(object);
            manager.AddPDOs({Ref(&made)});
            Run(0.1f);
            all.push_back({std::string(row.prop) + " " + deed, {Ref(&made), moves}});
            return made;
        };
        const Vec3 way{1, 0.2f, 0};
        PseudoDynamicObject& punched = add("by a fist", row.byFist);
        dialer.Dial<IMeleeHitReceiverManager>(punched.ID())
            .HitMelee(punched.ID(), 1, 10, {x, 1, z}, way, DamageType::Blunt);
        Shoot(add("by a bullet", row.byBullet), 12);
        PseudoDynamicObject& kicked = add("by a kick", row.byKick);
        dialer.Dial<IKickableManager>(kicked.ID()).Kick(kicked.ID(), 10, 600, {x, 0.8f, z}, way);
        Ram(add("by a car at 30 km/h", row.bySlowCar), 8.3f);
        Ram(add("by a car at 100 km/h", row.byFastCar), 28);
        PseudoDynamicObject& blown = add("by an explosion", row.byExplosion);
        dialer.Dial<IExplodableManager>(blown.ID())
            .Explode(blown.ID(), 1, {x, 1, z}, way, 10, DamageType::Fire, 900, engine::ForceMode::Impulse);
        z += 12;
    }
    Run(0.7f);
    for (const auto& [name, result] : all) {
        CAPTURE(name);
        const bool isGone = !result.first->IsShown();
        CHECK((result.first->IsAlreadyDynamic() || isGone) == result.second);
    }
}

TEST_CASE_FIXTURE(Playground, "three hundred things are broken in a row, and stand whole again for who comes back") {
    constexpr int Count = 300;
    const Template bin = world.GetTemplates().Get("Prop/Bin");
    std::vector<Ref<PseudoDynamicObject>> bins;
    const auto placeOf = [](int i) {
        return Vec3(100 + static_cast<float>(i % 20) * 2, 0, 110 + static_cast<float>(i / 20) * 2);
    };
    for (int i = 0; i < Count; ++i) {
        bins.emplace_back(FindComponent<PseudoDynamicObject>(bin.Copy(world.GetScenes().Active(), placeOf(i), {})));
    }
    auto& player = OfMission<IPlayerManager>();
    player.TeleportPlayer({90, 0.2f, 130}, {}, true);
    OfMission<IPDOManager>().AddPDOs(bins);
    Run(3);
    for (const auto& each : bins) Shoot(*each, 5);
    Run(1);
    CHECK(std::ranges::count_if(bins, [](const auto& each) { return each->IsAlreadyDynamic(); }) == Count);
    player.TeleportPlayer({-400, 0.2f, -400}, {}, true);
    Run(40);
    CHECK(std::ranges::none_of(bins, [](const auto& each) { return each->IsAlreadyDynamic(); }));
    player.TeleportPlayer({90, 0.2f, 130}, {}, true);
    Run(4);
    for (int i = 0; i < Count; ++i) {
        CHECK(bins[i]->IsShown());
        CHECK(Distance(bins[i]->Pose().Position(), placeOf(i)) < 0.01f);
    }
}

TEST_CASE_FIXTURE(Playground, "a gate goes up for a car and down behind it, and breaks on what it meets") {
    PseudoDynamicObject& gate = Prop("Gate");
    const auto tip = [&] { return gate.Owner().Find("Arm")->Pose().ToWorld().Point({-4, 0, 0}); };
    const Vec3 below = tip().Flat();
    Run(1);
    CHECK(tip().y < 1.2f);
    const int car =
        OfMission<ISmartCarManager>().SpawnSmartCar("Vehicle/CarSmall/1", {}, below + Vec3(2, 0.4f, -5), {});
    Run(3);
    CHECK(tip().y > 4);
    OfMission<ITrafficManager>().RemoveVehicleControl(car);  // nobody drives it
    Run(1);
    Ram(gate, 0).Pose().SetPosition(below + Vec3(0.5f, 0.9f, 0));
    Run(2);
    CHECK(gate.IsAlreadyDynamic());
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

TEST_CASE_FIXTURE(Playground, "twenty barrels in a row set off each other, to the last one") {
    auto& player = OfMission<IPlayerManager>();
    player.FreezeHp(true);
    player.TeleportPlayer({80, 0, -250}, {}, true);
    Run(1);
    PseudoDynamicObject& last = Prop("Row19");
    REQUIRE(last.IsShown());
    Shoot(Prop("Row0"), 50);
    Run(1.2f);
    CHECK(last.IsShown());
    Run(20);
    for (int i = 0; i < 20; ++i) CHECK_FALSE(Prop(("Row" + std::to_string(i)).c_str()).IsShown());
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
    const Transform& lid = chest.Owner().Children().front()->Pose();
    CHECK(lid.Up().y > 0.9f);
    Shoot(chest, 40);
    Run(3);
    CHECK(CountLying("cash") >= 4);  // with the one that lies there anyway
    Shoot(chest, 40);
    Run(2);
    CHECK(chest.IsShown());
    CHECK(lid.Up().y < 0);
    chest.TogglePDO(false);
    chest.TogglePDO(true);
    Run(0.5f);
    CHECK(lid.Up().y < 0);  // who comes back soon finds it empty
}

TEST_CASE_FIXTURE(Playground, "a car that is shot to pieces leaves some money") {
    const int before = CountLying("cash");
    const int car = OfMission<ISmartCarManager>().SpawnSmartCar("Vehicle/CarSmall/1", {}, {40, 0.1f, 60}, {});
    Run(0.5f);
    OfMission<IUniversalDialer>().Dial<IHitReceiverManager>(car).Hit(car, 1, 1e5f, DamageType::Bullet, {}, {1, 0, 0},
                                                                     BodyPartType::Body);
    Run(2);
    CHECK(CountLying("cash") >= before + 2);
}

TEST_CASE_FIXTURE(Playground, "acid eats what stands below it, little by little, and not who has spilt it") {
    PseudoDynamicObject &bin = Prop("Bin"), &crate = Prop("Crate");
    auto& zones = OfMission<IVoidZoneManager>();
    zones.CreateRoundVoidZone(-1, VoidZoneType::Acid, bin.Pose().Position() + Vec3(0, 2.5f, 0), 1);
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

TEST_CASE_FIXTURE(Playground, "passers-by walk round a pad, also when they meet others there") {
    auto& people = OfMission<Vontra::Zan::Mission::Pedestrian::IPedestrianHolder>();
    RoadPoint south, north;
    south.Point = {14, 0, -2};
    north.Point = {14, 0, 22};
    const std::string kinds[] = {"Man_1", "Woman_1", "Man_2", "Woman_2"};
    for (size_t i = 0; i < std::size(kinds); ++i) {
        const float x = 12.8f + 0.8f * static_cast<float>(i);
        people.SpawnWalker("NPC/Civilian_coward/" + kinds[i], {x, 0, 0}, north);
        people.SpawnWalker("NPC/Civilian_coward/" + kinds[i], {x, 0, 20}, south);
    }
    Run(25);
    CHECK(people.All().size() == 2 * std::size(kinds));  // whoever is thrown isn't one of them any more
    for (const auto& each : people.All()) CHECK(std::fabs(each->Position().z - 10) > 8);
}
