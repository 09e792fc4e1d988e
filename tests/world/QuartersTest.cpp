#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "tests/ManagerTest.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/FakeSoundManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/world/FakeSectorManager.h"
#include "world/ambient/IAmbientManager.h"
#include "world/district/CarForSpawn.h"
#include "world/district/IDistrictManager.h"

using namespace Vontra;

namespace {

struct AtOnce : Tracked, IExternalThreadExecuter {
    std::atomic<int> changes = 0;
    void Run(Job job, EventContextType) override { job(ExecuteInfo(changes))(); }
};
struct Ears : Tracked, FakeSoundManager {
    std::string heard;
    using FakeSoundManager::Play;
    int Play(const std::string& type, Vec3, const Object*, float) override {
        heard += type + " ";
        return 5;
    }
    int CrossfadeTo(int, const std::string& type, float) override {
        heard += "> " + type + " ";
        return 5;
    }
    bool IsPlaying(int) const override { return true; }
};

struct Town {
    FakeDatabaseManager database{R"({
        DistrictTown: {type: 'LocationDistricts', plan: 'Town', SpawnDistribution: [
            {Quarters: ['Harbour'], NPCDistribution: [{NpcId: 'NPC/Special/CanMan'}, {NpcId: 'NPC/DefaultNPC', Chance: 3}],
             Drivers: ['NPC/Tutorial/1']}]},
        Town: {type: 'LocationAmbient', plan: 'Town',
               BoundSoundList: [{SoundString: 'Ambient/Beach', Min: [0, -10, 0], Max: [10, 10, 10]}],
               PointSoundList: [{SoundString: 'Ambient/FarCity', Position: [0, 0, 0]}]}})"};
    FakeLoadSceneManager scenes;
    FakeSectorManager sectors;
    FakePlayerManager player;
    AtOnce worker;
    Ears ears;
    TestContext test{database, scenes, sectors, player, worker, ears};

    Town() { scenes.location = "Town"; }
    void Load() { scenes.Announce<LoadSceneEvent>(SceneType::Location); }
};

}  // namespace

TEST_CASE_FIXTURE(Town, "each quarter has its own people, and others drive there") {
    auto& districts = test.Start<IDistrictManager>(R"({DefaultSectorSpawn: {
        NPCDistribution: [{NpcId: 'NPC/Home/Lvl-1'}], Drivers: ['NPC/DefaultNPC'],
        CarDistribution: [{VehicleName: 'Vehicle/CarSmall/1'}]}})");
    CHECK(districts.GetAreaForSector(0, {}) == "None");
    Load();
    const int centre = 1, harbour = 3;  // 50 m each along x
    CHECK(districts.GetAreaForSector(centre, {}) == "Home");
    CHECK(districts.GetAreaForSector(harbour, {}) == "Ghetto");
    CHECK(districts.GetAreaForSector(harbour, {99, 0, 0}) == "Home");  // the border runs through it
    CHECK(districts.GetAreaForSector(ISectorManager::OutOfNet, {5000, 0, 0}) == "None");

    CHECK(districts.GetPedestrianForSector(centre) == "NPC/Home/Lvl-1");
    int rare = 0;
    for (int i = 0; i < 1000; ++i) rare += districts.GetPedestrianForSector(harbour) == "NPC/Special/CanMan";
    CHECK(rare > 200);
    CHECK(rare < 300);
    const CarForSpawn& car = districts.GetCarForSector(harbour);  // it has none of its own
    CHECK(car.VehicleName == "Vehicle/CarSmall/1");
    CHECK(car.NPCName == std::vector<std::string>{"NPC/DefaultNPC"});
}

TEST_CASE_FIXTURE(Town, "one hears where one is") {
    test.Start<IAmbientManager>();
    test.Run(5);
    CHECK(ears.heard.empty());
    Load();
    for (const Vec3 place :
         {Vec3(50, 0, 50), Vec3(5, 0, 5), Vec3(10, 0, 5), Vec3(150, 0, 0), Vec3(150, 0, 1), Vec3(0, 0, 400)}) {
        player.position = place;
        test.Run(4.1f);
    }
    CHECK(ears.heard == "Ambient/CityStreet > Ambient/Beach > Ambient/CityStreet > Ambient/Ocean2 > Ambient/FarCity ");
}
