#include <doctest/doctest.h>

#include "npc/INPCManager.h"
#include "npc/police/CopSpawner.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"

using namespace Vontra;

namespace {

struct Wanted : Mission {
    IPoliceManager& police = Bean<IPoliceManager>();
    IPlayerManager& player = Bean<IPlayerManager>();

    int Points(Criminal crime, int injured = -1, Vec3 position = {}) {
        const int before = police.CurrentCriminalPoints();
        police.PlayerCreateCriminal(crime, injured, position);
        return police.CurrentCriminalPoints() - before;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Wanted, "crimes make points, and more of them where the police see it") {
    const Vec3 here = player.GetPlayerPosition();
    CHECK(Points(Criminal::KillNPC, -1, here + Vec3(0, 300, 0)) == 60);  // an officer may walk his beat down here
    CHECK(police.CurrentCriminalStars() == 0);
    const int officer = Bean<INPCManager>().SpawnSmartNPC("NPC/Police/Weak_1", here + Vec3(0, 0, 8), {}, 0);
    Run(0.1f);
    CHECK(police.IsIDCop(officer));
    CHECK(Points(Criminal::MeleeHitNPC, -1, here) == 20);
    CHECK(Points(Criminal::MeleeHitNPC, -1, here + Vec3(0, 0, 100)) == 10);
    CHECK(Points(Criminal::MeleeHitCar, officer, here) == 11);  // whoever touches one of them is wanted
    CHECK(police.CurrentCriminalStars() == 1);
    CHECK(Points(Criminal::KillNPC, officer, here) == 180);

    police.ToggleFreezeCriminalPoints(true);
    CHECK(Points(Criminal::KillCar, officer, here) == 0);
    CHECK(police.CurrentCriminalStars() == 0);
}

TEST_CASE_FIXTURE(Wanted, "each star begins at its points, and he escapes who stays away for long enough") {
    const int thresholds[] = {100, 300, 700, 1400, 2500};
    for (int stars = 1; stars <= police.MaxCriminalStars(); ++stars) {
        police.ChangeCriminalPoints(thresholds[stars - 1] - 1 - police.CurrentCriminalPoints());
        CHECK(police.CurrentCriminalStars() == stars - 1);
        police.ChangeCriminalPoints(1);
        CHECK(police.CurrentCriminalStars() == stars);
    }
    police.ResetCriminalPoints();
    police.ChangeCriminalPoints(150);  // no helicopter looks for him
    police.PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, player.GetPlayerPosition() + Vec3(0, 0, 400));
    Run(28);
    CHECK(police.CurrentCriminalStars() == 1);
    Run(4);
    CHECK(police.CurrentCriminalPoints() == 0);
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
