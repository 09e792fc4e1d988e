#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "tests/ManagerTest.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/world/FakeSectorManager.h"
#include "traffic/streetsignals/IStreetIntersectionManager.h"
#include "traffic/streetsignals/StreetIntersectionContainer.h"

using namespace Vontra;

namespace {

/// Crossings whose lanes are closed by colliders; the first line of each is read from left to right.
struct Streets {
    FakeLoadSceneManager scenes;
    FakeSectorManager sectors;
    TestContext test{scenes, sectors};
    std::vector<engine::Collider*> lanes, zebras;

    Streets() {
        test.world.AddSystem<engine::Physics>();
        sectors.active = {0};
    }

    std::string AddCrossing(const std::string& name, int lines, const char* type, float x) {
        Object& crossing = test.scene.Create(name);
        crossing.Pose().SetPosition({x, 0, 0});
        std::string paths;
        for (int i = 0; i < lines; ++i) {
            Object& line = test.scene.Create("Line" + std::to_string(i), &crossing);
            auto& lane = test.scene.Create("Lane", &line).Add<engine::BoxCollider>();
            auto& zebra = test.scene.Create("Zebra", &line).Add<engine::BoxCollider>();
            auto& signals = line.Add<Zan::Mission::StreetSignals::StreetSignalLine>();
            signals.AddCarLane(lane);
            signals.AddZebra(zebra);
            lanes.push_back(&lane);
            zebras.push_back(&zebra);
            paths += "'" + name + "/Line" + std::to_string(i) + "',";
        }
        ReadSettings(crossing.Add<StreetIntersection>(),
                     ("{intersection: '" + std::string(type) + "', lines: [" + paths + "]}").c_str());
        return "'" + name + "',";
    }
    void Start(const std::string& crossings) {
        ReadSettings(test.scene.Create("Lights").Add<StreetIntersectionContainer>(),
                     ("{Intersections: [" + crossings + "]}").c_str());
        test.Start<IStreetIntersectionManager>("{changeLineInterval: 10}");
        scenes.Announce<LoadSceneEvent>(SceneType::Location);
    }
    /// "10": cars go on the first line only.
    std::string Open() const {
        std::string open;
        for (size_t i = 0; i < lanes.size(); ++i) {
            open += lanes[i]->IsEnabled() ? '0' : '1';
            CHECK(lanes[i]->IsEnabled() != zebras[i]->IsEnabled());
        }
        return open;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Streets, "cars of one line have green at a time, and people where cars have red") {
    const std::string star = AddCrossing("Star", 3, "Multi", 10);
    Start(star + AddCrossing("Zebra", 1, "Single", 10));
    CHECK(Open() == "0100");
    test.Run(10.1f);
    CHECK(Open() == "0011");
    test.Run(10.1f);
    CHECK(Open() == "1000");
}

TEST_CASE_FIXTURE(Streets, "lights that nobody is near stay as they are, and then keep step again") {
    const std::string near = AddCrossing("Near", 2, "Multi", 10);
    Start(near + AddCrossing("Far", 2, "Multi", 180));
    CHECK(Open() == "0101");
    test.Run(10.1f);
    CHECK(Open() == "1001");
    sectors.active.push_back(sectors.FindSector({180, 0, 0}));
    test.Run(10.1f);
    CHECK(Open() == "0101");
}
