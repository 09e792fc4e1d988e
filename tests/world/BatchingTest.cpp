#include "engine/objects/Search.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/StaticBatch.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "tests/ManagerTest.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/world/FakeSectorManager.h"
#include "world/city/CityPlan.h"
#include "world/city/scenery/CityPiece.h"
#include "world/stash/IStashManager.h"
#include "world/staticbatching/ISemistaticBatchingManager.h"
#include "world/staticbatching/SemiStaticBatchingHelper.h"

using namespace Vontra;

namespace {

/// A part of the city: two things in its first sector, one in the second, and a house that is seen from afar.
struct Quarter {
    FakeLoadSceneManager scenes;
    FakeSectorManager sectors;
    TestContext test{scenes, sectors};
    Object& root = test.scene.Create("City");
    SemiStaticBatchingHelper& helper = root.Add<SemiStaticBatchingHelper>();

    Quarter() {
        test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr);
        for (const float x : {10.0f, 20.0f, 60.0f}) helper.SectorStaticObjects.emplace_back(&AddBox(x));
        helper.StaticGlobal.emplace_back(&AddBox(30));
    }
    Object& AddBox(float x) {
        ModelBuilder builder("box");
        builder.Box(builder.AddPaint('P', {}), Vec3::One(), {});
        Scenery scenery;
        scenery.Add(builder.Finish(), {x, 0, 0}, 0);
        return CityPiece::Show(std::move(scenery), root);
    }
    template <class Event>
    void Announce(SceneType type) {
        scenes.Announce<Event>(type, "Quarter", &test.scene);
    }
    std::vector<std::string> Volumes() const {
        std::vector<std::string> names;
        for (const Object* each : AllRoots(test.world)) {
            ForEachComponent<StaticBatch>(*each, Inactive::Included,
                                          [&](StaticBatch& batch) { names.push_back(batch.Owner().Name()); });
        }
        return names;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Quarter, "what never moves is drawn by sectors; when that has ended, nobody needs the scene's data") {
    auto& batching = test.Start<ISemistaticBatchingManager>();
    auto deinited = Hear<StaticBatchingDeinitedEvent>(batching);
    Announce<LoadSceneEvent>(SceneType::SubLocation);
    test.Run(0.1f);
    CHECK(Volumes() == std::vector<std::string>{"Volume_0_Paint", "Volume_1_Paint", "GlobalStaticVolume_Paint"});
    const Stage& stage = test.world.Get<Graphics>().GetStage();
    CHECK(stage.models.Size() == 0);
    CHECK(stage.ModelsIn(nullptr).size() == 4);

    Announce<UnloadSceneEvent>(SceneType::SubLocation);
    test.Run(0.04f);
    CHECK(deinited.all.empty());
    test.Run(0.3f);
    CHECK(Volumes().empty());
    REQUIRE(deinited.all.size() == 1);
    CHECK(deinited.all[0].SceneName == "Quarter");
    CHECK(stage.models.Size() == 4);

    Announce<UnloadSceneEvent>(SceneType::SubLocation);  // with nothing to take apart
    CHECK(deinited.all.size() == 2);
}

TEST_CASE_FIXTURE(Quarter, "small things of the location are there while their sector is active") {
    sectors.active = {0};
    test.Start<IStashManager>();
    Announce<LoadSceneEvent>(SceneType::Location);
    test.Run(0.1f);
    const auto& things = helper.SectorStaticObjects;
    CHECK((things[0]->IsActive() && things[1]->IsActive() && !things[2]->IsActive()));
    sectors.RaiseEvent<SectorDeactivateEvent>({{0}});
    sectors.RaiseEvent<SectorActivateEvent>({{1}});
    CHECK((!things[0]->IsActive() && things[2]->IsActive()));
    CHECK(helper.StaticGlobal[0]->IsActive());
}
