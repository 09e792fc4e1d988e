#include <doctest/doctest.h>

#include <algorithm>

#include "devtools/sensors/CarInfoViewers.h"
#include "devtools/testhelpers/TestTrigger.h"
#include "devtools/testhelpers/TestUtils.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "services/content/IDatabaseManager.h"
#include "tests/ManagerTest.h"
#include "tests/player/Playground.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/CarInfo.h"

using namespace Vontra;

TEST_CASE("a car's sensors are drawn while outlines are shown, on objects that it makes once") {
    FakeDatabaseManager database("{'Vehicle/Test': {type: 'CarInfo', vehicleDimensions: [2, 1.5, 4]}}");
    TestContext test;
    auto& graphics = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr);
    const auto wires = [&] {
        test.Run(Time::Step);
        size_t count = 0;
        for (const PartCloud* cloud : graphics.GetStage().clouds) count += cloud->parts.size();
        return count;
    };
    Object& car = test.scene.Create("Car");
    Object& place = test.scene.Create("Viewer");
    auto& viewer = place.Add<Zan::Common::GameUtils::CarUtils::TrafficCarInfoViewer>();
    viewer.SetCar(static_cast<const IDatabaseManager&>(database).GetInfo<CarInfo>("Vehicle/Test"), car);
    CHECK(wires() == 0);
    graphics.GetOutlines().Show(true);
    constexpr size_t Boxes = 5, Spheres = 2, Edges = 12, Pieces = 72;
    CHECK(wires() == Boxes * Edges + Spheres * Pieces);
    place.SetActive(false);
    CHECK(wires() == 0);
    place.SetActive(true);
    CHECK(place.Children().size() == 4);
}

TEST_CASE("what the driver of a car with a will of its own sees is drawn, too") {
    PlayedGame game("Playground");
    auto& graphics = game.world.Get<Graphics>();
    graphics.GetOutlines().Show(true);
    const auto wires = [&] {
        game.Run(0.1f);
        size_t most = 0;  // all are in one cloud; others are smoke
        for (const PartCloud* cloud : graphics.GetStage().clouds) most = std::max(most, cloud->parts.size());
        return most;
    };
    constexpr size_t Boxes = 5, Edges = 12;
    CHECK(wires() < Boxes * Edges);
    game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {"NPC/Home/Lvl-1"}, {40, 0.1f, 76}, {});
    CHECK(wires() >= Boxes * Edges);
}

TEST_CASE("a trigger probe remembers who came in") {
    TestContext test;
    test.world.AddSystem<Physics>();
    Object& place = test.scene.Create("Probe");
    place.Add<BoxCollider>().SetTrigger(true);
    const auto& probe = place.Add<Zan::Common::TestHelpers::TestTrigger>();
    test.Run(0.1f);
    CHECK_FALSE(probe.TriggerChecked);
    Object& visitor = test.scene.Create("Visitor");
    visitor.Add<Body>();
    visitor.Add<BoxCollider>();
    test.Run(0.1f);
    visitor.Destroy();
    test.Run(0.1f);
    CHECK(probe.TriggerChecked);
}

TEST_CASE("a test can wait for the end of some frames, or of none") {
    for (const int frames : {0, 2}) {
        Routine waiting = Zan::Common::TestHelpers::TestUtils::WaitForEndFrames(frames);
        waiting.Resume();
        for (int i = 0; i < frames; ++i) {
            CHECK_FALSE(waiting.IsDone());
            CHECK(waiting.Waiting().what == Wait::For::EndOfFrame);
            waiting.Resume();
        }
        CHECK(waiting.IsDone());
    }
}
