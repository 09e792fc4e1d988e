#include "tests/ManagerTest.h"
#include "tests/combat/FakeCameraManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "world/sectormanager/ISectorManager.h"

using namespace Vontra;

namespace {

using Sectors = std::vector<int>;

/// Somebody in the middle of sector 55 of a city of 1 km by 1 km.
struct City {
    FakeCameraManager camera;
    FakeLoadSceneManager scenes;
    TestContext test{camera, scenes};
    Object& walker = test.scene.Create("Walker");
    ISectorManager* sectors = nullptr;

    City() {
        camera.target = &walker;
        walker.Pose().SetPosition({50, 0, 50});
        sectors = &test.Start<ISectorManager>();
    }
    /// For half a second, after which he has got his speed.
    void Walk(Vec3 velocity, float seconds = 0.5f) {
        for (float time = 0; time < seconds; time += Time::Step) {
            walker.Pose().SetPosition(walker.Pose().Position() + velocity * Time::Step);
            test.Run(Time::Step);
        }
    }
};

}  // namespace

TEST_CASE_FIXTURE(City, "each place of the city lies in one sector, and nothing else does") {
    const struct {
        Vec3 place;
        int sector;
    } cases[] = {
        {{-500, 9, -500}, 0}, {{499.9f, -9, 499.9f}, 99}, {{50, 0, 50}, 55}, {{500, 0, 0}, -1}, {{0, 0, -500.1f}, -1}};
    for (const auto& [place, sector] : cases) {
        CAPTURE(sector);
        CHECK(sectors->FindSector(place) == sector);
        if (sector >= 0) CHECK(sectors->GetSector(place) == sector);
    }
    CHECK(sectors->GetSector({500, 0, 500}) == ISectorManager::OutOfNet);
    CHECK_THROWS_WITH(sectors->GetSector({500.1f, 0, 0}), "Out of sector net");
    CHECK_FALSE(sectors->IsInActiveSector({5000, 0, 0}));
    CHECK(sectors->GetSectorCenter(99) == Vec3(450, 0, 450));
    CHECK(sectors->DistanceBetweenSectors(0, 11) == doctest::Approx(std::sqrt(2)));

    CHECK(sectors->GetAroundSectors(55) == Sectors{44, 54, 64, 45, 65, 46, 56, 66, 55});
    CHECK(sectors->GetAroundSectors(0) == Sectors{10, 1, 11, 0});
    CHECK(sectors->GetAroundSectors(-1).empty());
}

TEST_CASE_FIXTURE(City, "the city falls asleep behind who walks, and wakes up before him") {
    auto asleep = Hear<SectorDeactivateEvent>(*sectors);
    auto awake = Hear<SectorActivateEvent>(*sectors);
    walker.Pose().SetPosition({99, 0, 50});
    test.Run(3);
    CHECK(awake.all.empty());
    Walk({1, 0, 0}, 3);
    REQUIRE(awake.all.size() == 1);
    CHECK(asleep.all[0].Sectors == Sectors{44, 54, 64});
    CHECK(awake.all[0].Sectors == Sectors{47, 57, 67});
    CHECK(sectors->GetAllActiveSectors() == Sectors{45, 55, 65, 46, 66, 47, 57, 67, 56});
}

TEST_CASE_FIXTURE(City, "who is fast has more of it before him") {
    for (const float speed : {14.9f, 16.0f}) {
        walker.Pose().SetPosition({50, 0, 50});
        sectors->UpdateActiveSectorsNow();
        Walk({speed, 0, 0}, 60 / speed);
        sectors->UpdateActiveSectorsNow();
        CHECK(sectors->GetAllActiveSectors().size() == (speed > 15 ? 12 : 9));
    }
    sectors->UpdateActiveSectorsNow();
    sectors->UpdateActiveSectorsNow();  // no time has passed
    Walk({16, 0, 0}, 7);
    CHECK(sectors->IsInActiveSector(walker.Pose().Position() + Vec3(150, 0, 0)));
}

TEST_CASE_FIXTURE(City, "who returns from death elsewhere isn't fast for that") {
    test.Run(1);
    walker.Pose().SetPosition({-250, 0, -250});
    sectors->UpdateActiveSectorsNow();
    CHECK(sectors->GetAllActiveSectors() == sectors->GetAroundSectors(22));
    walker.Pose().SetPosition({250, 0, 250});  // he is noticed there by and by
    test.Run(2.1f);
    CHECK(sectors->GetAllActiveSectors() == sectors->GetAroundSectors(77));
}

TEST_CASE_FIXTURE(City, "it lives round others who are tracked, as long as they are") {
    Object& actor = test.scene.Create("Actor");
    actor.Pose().SetPosition({-450, 0, -450});
    sectors->AddAdditionalTrackTransform(actor);
    sectors->UpdateActiveSectorsNow();
    CHECK(sectors->GetAllActiveSectors().size() == 13);
    actor.Pose().SetPosition({-4500, 0, -450});
    sectors->UpdateActiveSectorsNow();
    CHECK(sectors->GetAllActiveSectors().size() == 9);
    sectors->RemoveAdditionalTrackTransform(actor);
    test.Run(2);

    walker.Pose().SetPosition({9999, 0, 0});
    sectors->UpdateActiveSectorsNow();
    CHECK(sectors->IsInActiveSector({50, 0, 50}));  // he will come back
}
