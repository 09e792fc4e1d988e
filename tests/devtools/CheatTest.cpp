#include "devtools/cheats/ICheatManager.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "tests/ManagerTest.h"
#include "tests/npc/FakePoliceManager.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

namespace {

/// Notes each crime, and gives a star for so many points.
struct Police final : FakePoliceManager {
    int pointsACrime = 0, points = 0, crimes = 0;
    static constexpr int Star = 100, Most = 2;

    int CurrentCriminalStars() const override { return std::min(points / Star, Most); }
    int MaxCriminalStars() const override { return Most; }
    int CurrentCriminalPoints() const override { return points; }
    void PlayerCreateCriminal(Criminal, int, Vec3) override {
        ++crimes;
        points += pointsACrime;
    }
};

struct Cheating {
    Police police;
    FakePlayerManager player;
    FakeLoadSceneManager scenes;
    SimulatedDevice device{{}, {}};
    TestContext test{police, player, scenes, device};
    ICheatManager& cheats = test.Start<ICheatManager>("{type: 'CheatManager'}");
};

}  // namespace

TEST_CASE_FIXTURE(Cheating, "cheats work from the first location on, and only if the program was started with them") {
    for (const bool isForDevelopers : {false, true}) {
        device.isForDevelopers = isForDevelopers;
        cheats.FreezeHp(true);
        CHECK_FALSE(cheats.IsCheatActive());
        CHECK_FALSE(player.isHpFrozen);
        scenes.Announce<LoadSceneEvent>(SceneType::Location);
    }
    CHECK(cheats.IsCheatActive());
    cheats.FreezeHp(true);
    CHECK(player.isHpFrozen);
}

TEST_CASE_FIXTURE(Cheating, "one more star takes as many crimes as it needs, and ends where nobody counts them") {
    device.isForDevelopers = true;
    scenes.Announce<LoadSceneEvent>(SceneType::Location);
    cheats.AddCriminalPoints();
    CHECK(police.points == 0);
    police.crimes = 0;
    police.pointsACrime = 30;
    cheats.AddCriminalPoints();
    CHECK(police.CurrentCriminalStars() == 1);
    CHECK(police.crimes == 4);
    cheats.AddCriminalPoints();
    cheats.AddCriminalPoints();
    CHECK(police.CurrentCriminalStars() == 2);
    CHECK(police.crimes == 7);
}
