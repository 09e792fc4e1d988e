#include "engine/objects/Scene.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "tests/ManagerTest.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "world/secretplaces/ISecretPlaceManager.h"
#include "world/secretplaces/SecretPlaceObject.h"

using namespace Vontra;
using namespace Vontra::Zan::Mission::SecretPlaces;
using engine::DateTime;

namespace {

struct Achievements final : Tracked, IAchievementManager {
    int found = 0;
    void SendEvent(AchievementType type, float) override { found += type == AchievementType::SecretPlaceSeaAltar; }
};
/// Brings things when the test says so.
struct Carrier final : Tracked, IResourceLoadManager {
    std::vector<Action<void(Object*)>> orders;
    int returned = 0;
    void LoadResource(const std::string&, Action<void(Object*)> onLoad, EventContextType) override {
        orders.push_back(std::move(onLoad));
    }
    void UnloadResource(Object* resource) override { returned += resource != nullptr; }
};

struct Hidden {
    FakeDatabaseManager database{
        "{Altar: {type: 'SecretPlaceInfo', resourceName: 'Stones', achievementType: 'SecretPlaceSeaAltar'},"
        " Cave: {type: 'SecretPlaceInfo', resourceName: 'Rocks'}}"};
    FakeLoadSceneManager scenes;
    FakePlayerManager player;
    FakeClock clock{DateTime(2030, 1, 7)};
    Achievements achievements;
    Carrier carrier;
    TestContext test{database, scenes, player, clock, achievements, carrier};
    engine::Scene& city = test.scene;
    Object& stones = city.Create("Stones");

    Hidden() {
        Object& helper = city.Create("Secrets");
        helper.Add<SecretPlaceHelper>();
        int x = 0;
        for (const char* const name : {"Altar", "Cave"}) {
            Object& marker = city.Create(name, &helper);
            marker.Add<SecretPlaceObject>().SetName(name);
            marker.Pose().SetPosition({static_cast<float>(x++) * 200, 0, 0});
        }
        test.Start<ISecretPlaceManager>("{secretPlacesByDays: [{DayOfWeek: 'Monday', ActiveSecretPlaces: ['Altar']}]}");
        player.position = {0, 0, 500};
        scenes.Announce<LoadSceneEvent>(SceneType::Location, "City", &city);
        test.Run(0.2f);
    }
    void Go(Vec3 place) {
        player.position = place;
        test.Run(0.2f);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Hidden, "a secret place is there on its day, comes when he is near, and is found once") {
    Go({200, 1, 0});
    CHECK(carrier.orders.empty());  // the cave isn't there on a Monday
    Go({0, 1, 25});
    REQUIRE(carrier.orders.size() == 1);
    carrier.orders[0](&stones);
    CHECK(achievements.found == 0);  // he only sees it
    Go({0, 1, 1});
    Go({0, 1, 25});
    Go({0, 1, 1});
    CHECK(achievements.found == 1);
    test.Run(6);
    Go({0, 1, 500});
    CHECK(carrier.returned == 1);
}

TEST_CASE_FIXTURE(Hidden, "what comes when its place has gone is sent back") {
    Go({0, 1, 25});
    REQUIRE(carrier.orders.size() == 1);
    scenes.Announce<BeforeUnloadSceneEvent>(SceneType::Location, "City", &city);
    carrier.orders[0](&stones);
    CHECK(carrier.returned == 1);
}
