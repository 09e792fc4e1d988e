#include <doctest/doctest.h>

#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/statuseffects/StatusEffectInfo.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/WeaponInfo.h"
#include "engine/animation/Animator.h"
#include "engine/data/LayerNames.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collision.h"
#include "engine/render/models/ModelView.h"
#include "npc/INPCManager.h"
#include "npc/people/INPCHolder.h"
#include "npc/shoot/INPCShootManager.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "tests/npc/StopWalkers.h"
#include "tests/player/Mission.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/cars/ITrafficManager.h"
#include "world/area/IAreaManager.h"

using namespace Vontra;

namespace {

struct Street : Mission {
    IPlayerManager& player = Bean<IPlayerManager>();
    INPCManager& people = Bean<INPCManager>();

    Street() { player.TeleportPlayer({-2, 0.1f, -40}, {}, true); }
    void Shoot(int id, float damage) { Hurt(id, player.GetPlayerID(), damage); }
    void Hurt(int id, int attacker, float damage) {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(id, attacker, damage, DamageType::Bullet, {},
                                                                   Vec3::Forward(), BodyPartType::Body);
    }
    /// Whoever comes then has to wait.
    void TenAct() {
        for (int i = 0; i < 10; ++i)
            people.SpawnSmartNPC("NPC/Home/Lvl-1", {static_cast<float>(i) - 6, 0, -20}, {}, 10);
    }
};

/// Round its wall, which is 20 m long.
struct Chase : Playground {
    INPCManager& people = Bean<INPCManager>();

    Chase() { Player().FreezeHp(true); }
    int Spawn(const char* who, Vec3 place, float heading = 0) {
        const int id = people.SpawnSmartNPC(who, place, Quat::Euler(0, heading, 0), 0);
        Bean<INPCSettings>().SetNPCRemovableInactiveSector(id, false);
        return id;
    }
    void Hunt(int id) { Bean<INPCSettings>().AddAttackerIDtoNPC(id, Player().GetPlayerID()); }
    /// How long somebody needs to a place; s, 20 if he doesn't come.
    float TimeTo(int id, auto isThere) {
        float time = 0;
        Vec3 headOffset;
        for (; time < 20 && !isThere(people.GetNPCPosition(id, headOffset)); time += 0.2f) Run(0.2f);
        return time;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Street, "who is hit fights back, falls, and is gone after a while") {
    const int thug = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-2, 0, -34}, {}, 0);
    Run(2);
    CHECK_FALSE(people.GetBestTargetForNPC(thug));
    Shoot(thug, 10);
    Run(2);
    CHECK(people.GetBestTargetForNPC(thug).ID == player.GetPlayerID());
    Run(6);
    CHECK(player.GetPlayerHP() < player.GetPlayerMaxHP());

    auto& experience = Bean<IExpManager>();
    const float before = experience.GetLevelProgress();
    Shoot(thug, 100);
    CHECK_FALSE(people.IsNPCAllRight(thug));
    CHECK(experience.GetLevelProgress() > before);
    Run(6);
    CHECK_FALSE(people.GetTargetTransform(thug));
}

TEST_CASE_FIXTURE(Street, "the dead fade before they are gone, and whoever has that body next is seen as a whole") {
    const auto kill = [&] {
        const int thug = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-2, 0, -34}, {}, 0);
        Run(0.1f);
        Shoot(thug, 1000);
        return thug;
    };
    const auto shareSeen = [&](int id) {
        auto* const body = FindComponentBelow<ModelView>(*Bean<INPCHolder>().Find(id)->NPCModelInstance);
        return body->Properties().GetColor("_Color").a;
    };
    const int first = kill();
    Run(4);
    CHECK(shareSeen(first) == 1);
    Run(0.6f);
    CHECK(shareSeen(first) < 0.7f);
    Run(0.6f);
    CHECK_FALSE(people.GetTargetTransform(first));
    CHECK(shareSeen(kill()) == 1);
}

TEST_CASE_FIXTURE(Street, "whom others have killed doesn't count for his name") {
    auto& areas = Bean<IAreaManager>();
    const int player = this->player.GetPlayerID(), stranger = 12345, nobody = -1;
    const auto respectFor = [&](std::initializer_list<int> attackers) {
        const int before = areas.GetAreaReputation("Ghetto");
        const int thug = people.SpawnSmartNPC("NPC/Ghetto/Lvl-1", {-2, 0, -34}, {}, 0);
        Run(0.1f);
        for (const int attacker : attackers) Hurt(thug, attacker, 40);
        CHECK_FALSE(people.IsNPCAllRight(thug));
        return areas.GetAreaReputation("Ghetto") - before;
    };
    CHECK(respectFor({stranger, stranger}) == 0);
    CHECK(respectFor({player, stranger}) == 0);
    CHECK(respectFor({nobody, nobody}) == 3);  // such as a car's explosion
    CHECK(respectFor({stranger, player, player, player, player}) == 3);

    const int car = ParkCar(world, "Vehicle/CarMedium/1", {4, 0.3f, -34}, 0);
    CHECK(respectFor({car, car}) == 0);
    Bean<IUniversalDialer>().Dial<ITelekinesisReactable>(car).Grab(car, Vec3::Up());
    CHECK(respectFor({car, car}) == 3);
}

TEST_CASE_FIXTURE(Street, "who keeps his post shoots from there, and follows nobody") {
    StopWalkers(world);
    player.TeleportPlayer({-2, 0.2f, -62}, {}, true);  // on the square, where nobody runs him over
    const Vec3 post(-2, 0.15f, -56);
    const int marksman = people.SpawnSmartNPC("NPC/Mafia/Lvl-1_1", post, {}, 0);
    Bean<INPCSettings>().SetNPCBehaviour(marksman, NPCBehaviourType::KeepPostAndAttack);
    Shoot(marksman, 10);
    Run(8);
    CHECK(player.GetPlayerHP() < player.GetPlayerMaxHP());
    player.TeleportPlayer({-2, 0.2f, -81}, {}, true);
    Run(5);
    Vec3 headOffset;
    CHECK(Distance(people.GetNPCPosition(marksman, headOffset), post) < 0.5f);
}

TEST_CASE_FIXTURE(Chase, "thugs with guns who come up to him don't stay so near that he could touch them") {
    const Vec3 here = Player().GetPlayerPosition();
    std::vector<int> thugs;
    for (const float heading : {0.0f, 120.0f, 240.0f}) {
        const Vec3 place = here + Quat::Euler(0, heading, 0) * Vec3(0, 0, 1.4f);
        thugs.push_back(Spawn("NPC/Ghetto/Lvl-1", place, heading + 180));
        Bean<INPCSettings>().SetNPCBehaviour(thugs.back(), NPCBehaviourType::ChaseAndAttackPlayer);
    }
    Run(8);
    Vec3 headOffset;
    for (const int thug : thugs) CHECK(Distance(people.GetNPCPosition(thug, headOffset), here) > 2);
}

TEST_CASE_FIXTURE(Street, "ten think at a time, and who lies gives his place to another") {
    std::vector<int> crowd;
    for (int i = 0; i < 12; ++i) {
        const float side = static_cast<float>(i % 4) * 2, row = static_cast<float>(i / 4) * 3;
        crowd.push_back(people.SpawnSmartNPC("NPC/Home/Lvl-1", {side - 4, 0, row - 32}, {}, 0));
    }
    Run(1.1f);
    const auto active = [&] {
        std::vector<NPCTarget> all;
        people.FillNPCTargetsList(all);
        return std::ranges::count(all, NPCTargetState::Active, &NPCTarget::TargetState);
    };
    CHECK(active() == 10);
    people.DropNPCToRagdoll(crowd[0], {});
    people.DropNPCToRagdoll(crowd[1], {});
    Run(1.1f);
    CHECK(active() == 10);
}

TEST_CASE_FIXTURE(Street, "who waits for his turn falls when the car that he stands on is taken away") {
    TenAct();
    const int car = ParkCar(world, "Vehicle/CarMedium/1", {-2, 0.3f, -34}, 0);
    const int waiting = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-2, 1.6f, -34}, {}, 0);
    const auto height = [&] {
        Vec3 headOffset;
        return people.GetNPCPosition(waiting, headOffset).y;
    };
    Run(2);
    CHECK(height() > 1);
    Bean<ITrafficManager>().RemoveVehicleControl(car);
    Run(2);
    CHECK(height() < 0.1f);
}

TEST_CASE_FIXTURE(Street, "who waits for his turn stops no car") {
    TenAct();
    const int waiting = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-2, 0, -34}, {}, 0);
    Run(0.5f);
    Object& car = world.GetScenes().Permanent().Create("Car");
    car.Pose().SetPosition({-8, 0.8f, -34});
    car.Add<BoxCollider>().SetSize({3, 1, 1.6f});
    auto& body = car.Add<Body>();
    body.SetMass(1200);
    body.SetGravity(false);
    body.SetVelocity({15, 0, 0});
    Run(0.5f);
    CHECK_FALSE(people.IsNPCAllRight(waiting));
    CHECK(body.Velocity().x > 12);
}

TEST_CASE_FIXTURE(Street, "whoever runs over a fallen officer hurts him, unless he is one himself") {
    const int fallen = people.SpawnSmartNPC("NPC/Police/Normal_1", {-2, 0, -34}, {}, 0);
    const int colleague = people.SpawnSmartNPC("NPC/Police/Normal_1", {4, 0, -34}, {}, 0);
    const int thug = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-8, 0, -34}, {}, 0);
    Run(0.1f);
    people.DropNPCToRagdoll(fallen, {});
    Object& shoe = world.GetScenes().Permanent().Create("Shoe");
    auto& any = shoe.Add<BoxCollider>();
    auto& body = shoe.Add<Body>();
    body.SetMass(80);
    Collision step{any, any, &body, {{{}, Vec3::Forward()}}, Vec3::Forward() * 11};
    const auto healthAfter = [&](int runner) {
        Bean<IUniversalDialer>().Dial<ICollisionEnterManager>(fallen).CollisionEnter(fallen, runner, step);
        float most = 0;
        return people.GetNPCHealth(fallen, most);
    };
    float healthy = 0;
    people.GetNPCHealth(fallen, healthy);
    CHECK(healthAfter(colleague) == healthy);
    CHECK(healthAfter(thug) < healthy);
}

TEST_CASE_FIXTURE(Chase, "who has fallen gets up on a crossing at red, and though somebody stands over him") {
    const Vec3 place = Player().GetPlayerPosition() + Vec3(0, 0, 8);
    Object& crossing = world.GetScenes().Permanent().Create("ClosedCrossing");
    crossing.SetLayer(engine::LayerCalled("ClosedCrossing", world.GetAssets()));
    crossing.Pose().SetPosition(place + Vec3::Up());
    crossing.Add<BoxCollider>().SetSize({8, 2, 8});
    const int fallen = Spawn("NPC/Police/Normal_1", place);
    Run(0.1f);
    people.DropNPCToRagdoll(fallen, {});
    Run(0.8f);
    Vec3 headOffset;
    Put(people.GetNPCPosition(fallen, headOffset));
    Run(3);
    CHECK(people.IsNPCAllRight(fallen));
}

TEST_CASE_FIXTURE(Street, "what throws somebody about tears him off his balloon, but a jump pad doesn't reach him") {
    const int thug = people.SpawnSmartNPC("NPC/Home/Lvl-1", {-2, 0, -34}, {}, 0);
    Bean<IUniversalDialer>().Dial<IAerostatAttacherManager>(thug).AttachAerostat(thug, {-2, 1.2f, -34});
    const auto height = [&] {
        Vec3 headOffset;
        return people.GetNPCPosition(thug, headOffset).y;
    };
    Run(3);
    const float reached = height();
    CHECK(reached > 5);
    Bean<IUniversalDialer>().Dial<IJumperReactableManager>(thug).ApplyJumperForce(thug, {0, 20, 0});
    Run(0.3f);
    CHECK(height() < reached + 2);
    people.DropNPCToRagdoll(thug, {});
    Run(5);
    CHECK(height() < 1);
}

TEST_CASE_FIXTURE(Street, "who burns runs about, and then goes on with what he was told") {
    const Vec3 home(-2, 0, -34);
    const int thug = people.SpawnSmartNPC("NPC/Ghetto/Lvl-1", home, {}, 0);
    Bean<INPCSettings>().SetNPCBehaviour(thug, NPCBehaviourType::QuestActor1);  // he never leaves his place
    auto way = [&, last = home]() mutable {
        Vec3 headOffset;
        const Vec3 place = people.GetNPCPosition(thug, headOffset);
        return Distance(std::exchange(last, place), place);
    };
    Run(2);
    CHECK(way() < 0.5f);
    for (int i = 0; i < 2; ++i) {
        Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Flame, thug, player.GetPlayerID());
        Run(0.7f);
    }
    Run(1.5f);
    CHECK(way() > 3);
    float health = 0;
    CHECK(people.GetNPCHealth(thug, health) < health);
    Run(2);
    way();
    Run(2);
    CHECK(way() < 0.5f);

    Bean<INPCSettings>().SetNPCBehaviour(thug, NPCBehaviourType::Running);
    Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Flame, thug, player.GetPlayerID());
    Run(0.5f);
    Bean<INPCSettings>().SetNPCBehaviour(thug, NPCBehaviourType::QuestActor1);
    way();
    Run(1);
    CHECK(way() > 1);
    Run(4);
    way();
    Run(3);
    CHECK(way() < 0.5f);
}

TEST_CASE_FIXTURE(Street, "gangsters taunt him while their guns cool") {
    player.FreezeHp(true);
    std::vector<int> gang;
    for (const float side : {-2.0f, 0.0f, 2.0f}) {
        gang.push_back(people.SpawnSmartNPC("NPC/Ghetto/Lvl-2", {side - 2, 0, -28}, Quat::Euler(0, 180, 0), 50));
        Bean<INPCSettings>().AddAttackerIDtoNPC(gang.back(), player.GetPlayerID());
    }
    const auto taunts = [&](int id) {
        const Object* const body = people.GetTargetTransform(id);
        return body && FindComponent<Animator>(*body)->State().tag == "InTauntState";
    };
    float time = 0;
    for (; time < 60 && std::ranges::none_of(gang, taunts); time += 0.5f) Run(0.5f);
    CHECK(time < 60);
}

TEST_CASE_FIXTURE(Chase, "a gunman finds who hides behind a wall") {
    for (const float side : {1.0f, -1.0f}) {
        for (const float steps : {1.9f, 5.0f}) {  // m
            Put({10.7f * side, 0.05f, 62.5f}, 180);
            const int gunman = Spawn("NPC/Mafia/Lvl-1_1", {6 * side, 0, 40});  // on one side a stall is in his way
            Hunt(gunman);
            Run(2.5f);
            Put({(10.7f - steps) * side, 0.05f, 62.5f}, 180);
            CAPTURE(side);
            CAPTURE(steps);
            CHECK(TimeTo(gunman, [](Vec3 place) { return place.z > 60.5f; }) < 10);
            people.RemoveAllNotQuestActorNPC();
            Run(0.5f);
        }
    }
}

TEST_CASE_FIXTURE(Chase, "a runner gets past who stands in his way") {
    Put({100, 0.05f, 0});
    Bean<INPCSettings>().SetNPCBehaviour(Spawn("NPC/Home/Lvl-1", {100, 0, 12}), NPCBehaviourType::QuestActor1);
    const int runner = Spawn("NPC/Home/Lvl-1", {100, 0, 25}, 180);
    Hunt(runner);
    CHECK(TimeTo(runner, [](Vec3 place) { return place.z < 6; }) < 6);
}

TEST_CASE_FIXTURE(Chase, "a rocket meets who stands where it is aimed, however fast it is") {
    const char* const gun = "Weapon/Vehicle/PoliceTankMainGun";
    NPCWeaponConfig cannon(&Bean<IDatabaseManager>().GetInfo<WeaponInfo>(gun));
    Object& muzzle = world.GetScenes().Permanent().Create("Muzzle");
    for (const float distance : {11.0f, 15.5f, 20.3f, 26.0f, 33.7f}) {
        INFO(distance);
        const int target = Spawn("NPC/QuestActor/1", {100, 0, 0});
        Run(0.5f);
        muzzle.Pose().SetPosition({100, 1.6f, distance});
        constexpr int Somebody = 12345;
        Bean<INPCShootManager>().ShootProjectile(Somebody, cannon, muzzle, muzzle.Pose().Position(), {100, 1, 0}, {});
        Run(0.6f);
        float whole = 0;
        const float health = people.GetNPCHealth(target, whole);
        CHECK(whole - health >= cannon.Weapon->Values().damage);
        people.RemoveNPCControl(target);
    }
}

TEST_CASE_FIXTURE(Chase, "who throws cans comes near enough to hit") {
    Put({100, 0.1f, 0});
    Player().FreezeHp(false);
    Hunt(Spawn("NPC/Special/CanMan", {100, 0, 34}, 180));
    CHECK(RunUntil(20, [&] { return Player().GetPlayerHP() < Player().GetPlayerMaxHP(); }));
}
