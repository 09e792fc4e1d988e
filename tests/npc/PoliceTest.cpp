#include <doctest/doctest.h>

#include <functional>

#include "combat/camera/IGameCamera.h"
#include "combat/universaldialing/IEvadeCarCollision.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/physics/BoxCollider.h"
#include "npc/INPCManager.h"
#include "npc/police/CopSpawner.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "tests/Heard.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "traffic/smarthelicopters/ISmartHelicopterManager.h"

using namespace Vontra;

namespace {

/// Where no officer walks his beat.
struct Wanted : Playground {
    IPoliceManager& police = Bean<IPoliceManager>();
    IPlayerManager& player = Bean<IPlayerManager>();
    const Vec3 here{300, 0.1f, -300};

    Wanted() {
        Put(here);
        Run(1);
    }
    int Points(Criminal crime, int injured = -1, Vec3 position = {}) {
        const int before = police.CurrentCriminalPoints();
        police.PlayerCreateCriminal(crime, injured, position);
        return police.CurrentCriminalPoints() - before;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Wanted, "crimes make points, and more of them where the police see it") {
    CHECK(Points(Criminal::KillNPC, -1, here) == 60);
    CHECK(police.CurrentCriminalStars() == 0);
    const int officer = Bean<INPCManager>().SpawnSmartNPC("NPC/Police/Weak_1", here + Vec3(0, 0, 8), {}, 0);
    Run(0.1f);
    CHECK(police.IsIDCop(officer));
    CHECK(Points(Criminal::MeleeHitNPC, -1, here) == 20);
    CHECK(Points(Criminal::MeleeHitNPC, -1, here + Vec3(0, 300, 0)) == 10);
    CHECK(Points(Criminal::MeleeHitCar, officer, here) == 11);  // whoever touches one of them is wanted
    CHECK(police.CurrentCriminalStars() == 1);
    CHECK(Points(Criminal::KillNPC, officer, here) == 180);

    police.ToggleFreezeCriminalPoints(true);
    CHECK(Points(Criminal::KillCar, officer, here) == 0);
    CHECK(police.CurrentCriminalStars() == 0);
}

TEST_CASE_FIXTURE(Wanted, "what he does to people and cars counts once, and twice as much beside an officer") {
    auto& dialer = Bean<IUniversalDialer>();
    auto& people = Bean<INPCManager>();
    const int he = player.GetPlayerID();
    const Vec3 there = here + Vec3(0, 0, 12);
    player.FreezeHp(true);
    const auto hurt = [&](int id, float damage) {
        dialer.Dial<IHitReceiverManager>(id).Hit(id, he, damage, DamageType::Bullet, there, Vec3::Forward(),
                                                 BodyPartType::Body);
    };
    const auto somebody = [&] { return people.SpawnSmartNPC("NPC/Civilian_coward/Man_1", there, {}, 0); };
    const auto someCar = [&] { return ParkCar(world, "Vehicle/CarMedium/1", there, 0); };
    struct {
        const char* what;
        int points;
        std::function<void()> commit;
    } const crimes[] = {
        {"a shot at somebody", 8, [&] { hurt(somebody(), 1); }},
        {"a blow", 10,
         [&] {
             const int id = somebody();
             dialer.Dial<IMeleeHitReceiverManager>(id).HitMelee(id, he, 1, there, Vec3::Forward(), DamageType::Blunt);
         }},
        {"a death", 60, [&] { hurt(somebody(), 1000); }},
        {"a leap aside", 2,
         [&] {
             const int id = somebody();
             dialer.Dial<IEvadeCarCollision>(id).JumpAside(id, Vec3::Forward(), true);
         }},
        {"a shot at a car", 4, [&] { hurt(someCar(), 1); }},
        {"a wreck", 80, [&] { hurt(someCar(), 1e5f); }},
    };
    for (const bool isBesideOfficer : {false, true}) {
        if (isBesideOfficer) people.SpawnSmartNPC("NPC/Police/Weak_1", here - Vec3(0, 0, 10), {}, 0);
        for (const auto& crime : crimes) {
            CAPTURE(crime.what);
            CAPTURE(isBesideOfficer);
            Run(0.5f);
            police.ResetCriminalPoints();
            crime.commit();
            CHECK(police.CurrentCriminalPoints() == crime.points * (isBesideOfficer ? 2 : 1));
        }
    }
}

TEST_CASE_FIXTURE(
    Wanted, "each star begins at its points, and he escapes who stays away for long enough, whoever flies above him") {
    const int thresholds[] = {100, 300, 700, 1400, 2500};
    const auto told = Hear<PoliceStarsChangeEvent>(police);
    for (int stars = 1; stars <= police.MaxCriminalStars(); ++stars) {
        police.ChangeCriminalPoints(thresholds[stars - 1] - 1 - police.CurrentCriminalPoints());
        CHECK(police.CurrentCriminalStars() == stars - 1);
        police.ChangeCriminalPoints(1);
        CHECK(police.CurrentCriminalStars() == stars);
        CHECK(static_cast<int>(told.all.size()) == stars);
    }
    police.ResetCriminalPoints();
    police.ChangeCriminalPoints(750);
    player.FreezeHp(true);
    Bean<ISmartHelicopterManager>().SpawnSmartHelicopter("Vehicle/Police/Helicopter_1", {"NPC/Police/Normal_1"},
                                                         here + Vec3(0, 0, 25), {});
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, player.GetPlayerPosition() + Vec3(0, 0, 400));
    Run(28);
    CHECK(police.CurrentCriminalStars() == 3);
    Run(4);
    CHECK(police.CurrentCriminalPoints() == 0);
}

TEST_CASE_FIXTURE(Wanted, "they give up when he has been out of the circle in which they look for him for 30 s") {
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here);
    police.ChangeCriminalPoints(100);
    Put(here - Vec3(0, 0, 120));
    Run(40);
    CHECK(police.PlayerInSearchRadius());
    CHECK(police.CurrentCriminalStars() == 1);
    Put(here - Vec3(0, 0, 130));
    Run(28);
    CHECK_FALSE(police.PlayerInSearchRadius());
    CHECK(police.CurrentCriminalStars() == 1);
    Run(4);
    CHECK(police.CurrentCriminalPoints() == 0);
}

TEST_CASE_FIXTURE(Wanted, "no others come to him who has run out of their sight, until they have looked elsewhere") {
    const auto mayCome = [&] {
        constexpr int Chances = 100;
        for (int i = 0; i < Chances; ++i) {
            if (police.NeedSpawnPoliceCar()) return true;
        }
        return false;
    };
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here);
    police.ChangeCriminalPoints(100);
    CHECK(mayCome());
    Put(here - Vec3(0, 0, 60));
    CHECK_FALSE(mayCome());
    Run(32);
    CHECK(mayCome());
}

TEST_CASE_FIXTURE(Wanted, "from four stars on he is seen from far down the street, but not behind a wall") {
    const auto isFound = [&](int points) {
        police.ChangeCriminalPoints(points - police.CurrentCriminalPoints());
        police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here + Vec3(0, 0, 400));
        Run(0.6f);
        return police.PlayerInSearchRadius();
    };
    player.FreezeHp(true);
    Bean<INPCManager>().SpawnSmartNPC("NPC/Police/Weak_1", here + Vec3(0, 0, 45), {}, 0);
    CHECK_FALSE(isFound(1000));
    CHECK(isFound(1700));
    Object& wall = world.GetScenes().Permanent().Create("Wall");
    wall.Pose().SetPosition(here + Vec3(0, 0, 10));
    wall.Add<BoxCollider>().SetSize({40, 20, 1});
    CHECK_FALSE(isFound(1700));
}

TEST_CASE_FIXTURE(Wanted, "an officer on foot whom he has left behind goes, but not before his eyes") {
    auto& people = Bean<INPCManager>();
    const Vec3 ahead = Bean<IGameCamera>().GetGameCameraForward().Flat().Normalized() * 90;
    const int seen = people.SpawnSmartNPC("NPC/Police/Weak_1", here + ahead, {}, 0);
    const int unseen = people.SpawnSmartNPC("NPC/Police/Weak_1", here - ahead, {}, 0);
    Run(0.1f);
    CHECK(people.IsNPCAllRight(seen));
    CHECK_FALSE(people.IsNPCAllRight(unseen));
}

TEST_CASE_FIXTURE(Wanted, "whether more of them come changes nothing else that chance decides") {
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here);
    police.ChangeCriminalPoints(100);
    Random before = world.GetRandom();
    for (int i = 0; i < 10; ++i) police.NeedSpawnPoliceCar();
    CHECK(world.GetRandom().Share() == before.Share());
}

TEST_CASE_FIXTURE(Wanted, "whoever is unhurt stands a shell of their tank, but no second one") {
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here);
    police.ChangeCriminalPoints(100);
    Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/Special/Tank_1", {"NPC/Police/Strong_1"}, here + Vec3(0, 0, 30),
                                           Quat::Euler(0, 180, 0));
    const float health = player.GetPlayerMaxHP();
    CHECK(RunUntil(20, [&] { return player.GetPlayerHP() < health; }));
    Run(0.5f);
    CHECK(player.GetPlayerHP() > 0);
    CHECK(player.GetPlayerHP() <= health / 2);
}

TEST_CASE_FIXTURE(Wanted, "whoever comes after him on foot is one of theirs: others would only stroll past him") {
    for (const auto* const set : Bean<IDatabaseManager>().GetAllInfoByType<CopSpawnSetInfo>()) {
        for (const std::string& name : set->spawnPedestrians) {
            INFO(name);
            CHECK(police.IsIDCop(Bean<INPCManager>().SpawnSmartNPC(name, here + Vec3(0, 0, 50), {}, 0)));
        }
    }
}

TEST_CASE_FIXTURE(Wanted, "officers with guns give him room, however many press against him") {
    player.FreezeHp(true);
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, here);
    police.ChangeCriminalPoints(1000);
    auto& people = Bean<INPCManager>();
    std::vector<int> officers;
    for (const float heading : {0.0f, 72.0f, 144.0f, 216.0f, 288.0f}) {
        const Quat side = Quat::Euler(0, heading, 0);
        officers.push_back(people.SpawnSmartNPC("NPC/Police/Strong_1", here + side * Vec3(0, 0, 1.2f), side, 0));
    }
    Run(8);
    Vec3 headOffset;
    for (const int each : officers) {
        if (people.IsNPCAllRight(each)) CHECK(Distance(people.GetNPCPosition(each, headOffset), here) > 2.5f);
    }
}

TEST_CASE("levels without a set of their own take that of the next lower one") {
    CopSpawnSetInfo none, two;
    none.spawnCopChance = two.spawnCopChance = 1;
    none.smartCopMaxCount = two.smartCopMaxCount = 2;
    none.spawnPedestrians = {"weak"};
    two.spawnPedestrians = {"strong"};
    two.stars = 2;
    two.spawnTanks.resize(1);
    two.tanksMaxCount = 1;
    Random random;
    CopSpawner spawner;
    CHECK_THROWS(CopSpawner().Start({&two}, 3));
    spawner.Start({&two, &none}, 3);
    for (const auto& [stars, who] : {std::pair(1, "weak"), {2, "strong"}, {3, "strong"}}) {
        spawner.SetStars(stars);
        CHECK(*spawner.Pedestrian({1}, random) == who);
        CHECK_FALSE(spawner.Pedestrian({2}, random));
    }
    CHECK_FALSE(spawner.Car({}, random));
    CHECK_FALSE(spawner.Tank({0, 0, 1}, 1, random));  // there is one: not asked again for 40 s
    CHECK_FALSE(spawner.Tank({}, 40, random));
    CHECK(spawner.Tank({}, 42, random));
}
