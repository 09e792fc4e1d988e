#include <doctest/doctest.h>

#include <cmath>
#include <utility>

#include "engine/cutscene/CutscenePlayer.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "services/skinnedmeshcombiner/ISkinnedMeshCombiner.h"
#include "tests/TestContext.h"

using namespace Vontra;

TEST_CASE("a shaken camera trembles less and less, and stands where it was in the end") {
    TestContext test;
    Object& stage = test.scene.Create("Stage");
    Object& camera = test.scene.Create("Camera", &stage);
    auto& player = stage.Add<CutscenePlayer>();
    player.cutscene = test.world.GetAssets().Get<Cutscene>("Quake");
    for (const auto& [start, way] : {std::pair(Vec3(), Vec3()), {{0, 2, 7}, {}}, {{0, 2, 7}, {0.25f, 0, 0}}}) {
        Vec3 place = start;
        camera.Pose().SetPosition(place);
        player.Play();
        float early = 0, late = 0;
        for (int frame = 0; frame < 110; ++frame) {
            place += way;
            if (way != Vec3()) camera.Pose().SetPosition(place);  // as a shot does that follows something
            test.Run(Time::Step);
            const Vec3 offset = camera.Pose().Position() - place;
            CHECK(std::fabs(offset.y) <= 0.5f);
            CHECK(offset.z == 0);
            float& largest = player.Time() < 1 ? early : late;
            largest = std::max(largest, offset.Length());
        }
        CHECK(early > 0.3f);
        CHECK(late > 0);
        CHECK(late < 0.5f);
        CHECK(camera.Pose().Position() == place);
    }
}

namespace {

class Figure final : public Component, public ICombinableMeshContainer {
    COMPONENT()
public:
    int combined = 0;

private:
    Object* GetCombinableObject() const override { return &Owner(); }
    void OnMeshCombined() override { ++combined; }
};

}  // namespace

TEST_CASE("who has dressed is told once, if there is anything to be seen") {
    TestContext test;
    test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr);
    auto& combiner = test.Start<ISkinnedMeshCombiner>();
    Figure& dressed = test.scene.Create("Dressed").Add<Figure>();
    test.scene.Create("Shirt", &dressed.Owner()).Add<ModelView>();
    Figure& bare = test.scene.Create("Bare").Add<Figure>();
    for (Figure* figure : {&dressed, &bare, &dressed}) combiner.CombineSkinMeshes(*figure);
    CHECK(dressed.combined == 0);
    test.Run(0.1f);
    CHECK(dressed.combined == 1);
    CHECK(bare.combined == 0);
}
