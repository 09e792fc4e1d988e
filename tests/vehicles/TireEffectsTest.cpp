#include <doctest/doctest.h>

#include "engine/render/surfaces/MeshView.h"
#include "services/vfx/IVFXManager.h"
#include "tests/vehicles/TestDrive.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/effects/TireEffectsController.h"

using namespace Vontra;

namespace {

struct FakeVFX final : Tracked, IVFXManager {
    int puffs = 0;
    void EmitEffect(const VFXParameters&) override { ++puffs; }
    void PlayEffect(const VFXParameters&) override {}
    void StopEffect(const VFXParameters&) override {}
};

struct SkidTest {
    FakeVFX vfx;
    TestDrive drive{"Vehicle/CarMedium/1"};
    IVehicleEffectManager& effects = Start();

    IVehicleEffectManager& Start() {
        Bindora::Core::Contexts::Of(drive.test.world).mocks.Add(vfx);
        for (const char* name : {"Player", "Other"}) drive.test.scene.Create(name).Add<TireEffectsController>();
        return drive.test.Start<IVehicleEffectManager>(
            "{tireEffectsControllerPlayer: 'Player', tireEffectsControllers: ['Other']}");
    }
    std::vector<const MeshView*> Marks() const {
        std::vector<const MeshView*> marks;
        for (const Object* root : drive.test.scene.Roots()) {
            if (root->Name() == "TireMark") marks.push_back(dynamic_cast<const MeshView*>(root->Components()[0]));
        }
        return marks;
    }
    void Skid() {
        drive.RunUp(80);
        drive.brakes = true;
        drive.Run(1.5f);
    }
};

}  // namespace

TEST_CASE("the player's car leaves a mark of each locked wheel, that fades after ten seconds") {
    SkidTest test;
    test.effects.AddEffectCreator(test.drive.presenter, EffectPriority::Player);
    test.drive.Run(0.5f);
    CHECK(test.Marks().empty());
    CHECK(test.vfx.puffs == 0);

    test.Skid();
    CHECK(test.vfx.puffs > 100);
    REQUIRE(test.Marks().size() >= 4);
    for (const MeshView* mark : test.Marks()) {
        const Bounds strip = mark->WorldBounds();
        CHECK(strip.center.y == doctest::Approx(0.02).epsilon(0.5));
    }
    test.effects.RemoveEffectCreator(test.drive.presenter);
    test.drive.Run(9);
    CHECK(test.Marks().size() >= 4);
    test.drive.Run(3);
    CHECK(test.Marks().empty());
}

TEST_CASE("other cars only smoke, and only as many as there are controllers") {
    SkidTest test;
    test.effects.AddEffectCreator(test.drive.presenter, EffectPriority::NPC);
    test.effects.AddEffectCreator(test.drive.presenter, EffectPriority::NPC);
    test.Skid();
    CHECK(test.Marks().empty());
    const int puffs = test.vfx.puffs;
    CHECK(puffs > 100);
    test.effects.RemoveEffectCreator(test.drive.presenter);
    test.effects.RemoveEffectCreator(test.drive.presenter);
    test.Skid();
    CHECK(test.vfx.puffs == puffs);
}
