#include "tests/ManagerTest.h"
#include "tests/combat/FakeCameraManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "world/water/IUnderwaterVisualEffect.h"
#include "world/water/IWaterManager.h"
#include "world/water/WaterHelper.h"

using namespace Vontra;

namespace {

struct Glass : IUnderwaterVisualEffect {
    int changes = 0;
    void ToggleUnderwaterEffect(bool) override { ++changes; }
};

/// A pool with its surface at 10 m, and a second one, lower and partly inside it.
struct Pools {
    FakeCameraManager camera;
    FakeLoadSceneManager scenes;
    Glass glass;
    TestContext test{camera, scenes, glass};

    IWaterManager& Start(const char* offsets) {
        Object& helper = test.scene.Create("Water");
        helper.Add<WaterHelper>();
        for (const float surface : {10.0f, 4.0f}) {
            Object& marker = test.scene.Create("Pool", &helper);
            marker.Pose().SetLocal({surface, surface - 5, 0}, {}, {20, 10, 20});
        }
        auto& water = test.Start<IWaterManager>(offsets);
        scenes.Announce<LoadSceneEvent>(SceneType::Location);
        return water;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Pools, "how deep one stands says whether one wades, swims or dives") {
    const IWaterManager& water = Start("{walkOffset: 0.5, swimOffset: 1.25, underwaterOffset: 2}");
    using enum WaterInteractionType;
    const struct {
        float height;
        WaterInteractionType type;
    } cases[] = {{10.1f, None},    {9.6f, None},     {9.5f, Walking}, {8.76f, Walking},
                 {8.75f, Swiming}, {8.01f, Swiming}, {8, Underwater}};
    for (const auto& [height, type] : cases) {
        CAPTURE(height);
        CHECK(water.GetWaterInteraction({10, height, 0}).type == type);
    }
    CHECK(water.GetWaterInteraction({5, 2, 0}).waterHeight == 10);
    CHECK(water.GetWaterInteraction({-5, 2, 0}).waterHeight == 4);
    CHECK_FALSE(water.IsInWater({50, 2, 0}));
    CHECK(water.GetWorldOceanLevel() == 2.75f);
    CHECK_THROWS(test.Start<IWaterManager>("{walkOffset: 2, swimOffset: 1}"));
}

TEST_CASE_FIXTURE(Pools, "the water of a pool comes and goes with its part of the city") {
    Object& pool = test.scene.Create("Pool", &test.scene.Create("Garden"));
    pool.Add<WaterHelper>();
    test.scene.Create("Water", &pool).Pose().SetLocal({}, {}, {8, 2, 4});
    const auto& water = test.Start<IWaterManager>("{}");
    CHECK_FALSE(water.IsInWater({}));
    scenes.Announce<LoadSceneEvent>(SceneType::SubLocation, "Hill", &test.scene);
    CHECK(water.IsInWater({}));
    scenes.Announce<BeforeUnloadSceneEvent>(SceneType::SubLocation, "Hill", &test.scene);
    CHECK_FALSE(water.IsInWater({}));
}

TEST_CASE_FIXTURE(Pools, "who dives sees the water's colour instead of the sky, until he comes up") {
    IWaterManager& water = Start("{}");
    water.ToggleUnderwaterEffect(true);
    water.ToggleUnderwaterEffect(true);
    CHECK(camera.flags == engine::ClearFlags::Color);
    water.ToggleUnderwaterEffect(false);
    CHECK(camera.flags == engine::ClearFlags::SkyBox);
    CHECK(glass.changes == 2);
}
