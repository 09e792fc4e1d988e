#include <doctest/doctest.h>

#include "services/gamemechanic/IGameMechanicManager.h"
#include "tests/TestContext.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/quests/FakeQuestManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/world/FakeSectorManager.h"
#include "world/district/CarForSpawn.h"
#include "world/district/IDistrictManager.h"

using namespace Vontra;

namespace {

/// A mission in which the player stands about, with a quest or without.
struct Mission : FakeQuestManager, IDistrictManager {
    std::string area = "Beach";

    std::string GetAreaForSector(int, Vec3) const override { return area; }
    std::string GetPedestrianForSector(int) override { return {}; }
    const CarForSpawn& GetCarForSector(int) override { throw std::logic_error("no traffic"); }
};

struct Feature : Tracked, IGameMechanicRelated {
    std::string news;
    void SetMechanicActive(GameMechanicType, bool active) override { news += active ? "on " : "off "; }
};

struct GameStage {
    Mission mission;
    FakeSectorManager sectors;
    FakePlayerManager player;
    Feature tasks;
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    TestContext test{mission, sectors, player, preferences, scenes};
    IGameMechanicManager& features = test.Start<IGameMechanicManager>(R"({containers: [
        {stageType: "LimitedGame", MechanicStates: [{MechanicType: "DailyTasks", IsActive: false}]},
        {stageType: "FullGame", QuestName: "Home", MechanicStates: [{MechanicType: "DailyTasks"}]}]})");

    GameStage() {
        features.RegisterGameMechanic(GameMechanicType::DailyTasks, tasks);
        scenes.mission = "Mission0";
        scenes.location = "City";
        scenes.Announce<LoadSceneEvent>(SceneType::Mission);
    }
    bool IsFull() { return features.GetMechanicState(GameMechanicType::DailyTasks); }
};

}  // namespace

TEST_CASE_FIXTURE(GameStage, "the player gets the full game after half a minute away from home without a quest") {
    CHECK(features.GetMechanicState(GameMechanicType::RateUs));
    test.Run(29);
    mission.area = "Home";
    test.Run(1);
    mission.area = "Beach";
    test.Run(29);
    mission.quest = reinterpret_cast<const Quest*>(this);
    test.Run(1);
    mission.quest = nullptr;
    test.Run(29);
    scenes.location.clear();
    test.Run(30);
    CHECK_FALSE(IsFull());
    scenes.location = "City";
    test.Run(1);
    CHECK(IsFull());
    CHECK(tasks.news == "off on ");
    CHECK(preferences.LoadValue("GameStageType", GameMechanicStageType::LimitedGame) ==
          GameMechanicStageType::FullGame);
}

TEST_CASE_FIXTURE(GameStage, "the player gets the full game by completing its quest") {
    mission.Finish("Beach", true);
    mission.Finish("Home", false);
    CHECK_FALSE(IsFull());
    mission.Finish("Home", true);
    CHECK(IsFull());
}
