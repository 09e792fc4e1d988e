/*
 * Two screens ask the manager to pause or slow the game, and the tests read the result from the
 * world's time scale: 0 in a pause, 0.5 in slow motion, 1 otherwise. Pauses are counted for each
 * asker and end with him.
 */
#include <doctest/doctest.h>

#include "engine/objects/Component.h"
#include "engine/objects/Scenes.h"
#include "services/timescale/ITimeScaleManager.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

class Screen final : public Component, public ITimeScaleChanger {
    COMPONENT()
};

struct Fixture {
    TestContext test;
    ITimeScaleManager& manager = test.Start<ITimeScaleManager>();
    Screen& dialog = test.scene.Create("Dialog").Add<Screen>();
    Screen& death = test.scene.Create("Death").Add<Screen>();

    float Scale() { return test.world.GetTime().Scale(); }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "time goes on when the last one who stopped it has resumed") {
    // Dialog asks twice and Death once. After one Resume of each, Dialog still holds one pause, so
    // time stands until its second.
    manager.Pause(dialog);
    manager.Pause(dialog);
    manager.Pause(death);
    manager.Resume(dialog);
    manager.Resume(death);
    CHECK(manager.IsPause());
    CHECK(Scale() == 0);
    manager.Resume(dialog);
    CHECK_FALSE(manager.IsPause());
    CHECK(Scale() == 1);
    manager.Resume(dialog);
    CHECK(Scale() == 1);
}

TEST_CASE_FIXTURE(Fixture, "a pause goes before slow motion and leaves it as it was") {
    manager.ReduceTimeScale(death);
    CHECK(Scale() == 0.5f);
    CHECK_FALSE(manager.IsPause());
    manager.Pause(dialog);
    CHECK(Scale() == 0);
    manager.Resume(dialog);
    CHECK(Scale() == 0.5f);
    manager.Resume(death);
    CHECK(Scale() == 1);
}

TEST_CASE_FIXTURE(Fixture, "whoever is destroyed, alone or with his scene, holds time no longer") {
    Scene& scene = test.world.GetScenes().LoadNow("Empty", LoadMode::Additive);
    manager.Pause(scene.Create("Dialog").Add<Screen>());
    manager.Pause(dialog);
    manager.ReduceTimeScale(death);
    // A frame runs after each removal and before the check, so that the removal can take effect.
    // The dialog of the other scene still holds its pause here.
    dialog.Destroy();
    test.world.RunFrame(0.02f);
    CHECK(manager.IsPause());
    test.world.GetScenes().Unload(scene);
    test.world.RunFrame(0.02f);
    CHECK(Scale() == 0.5f);
    death.Owner().Destroy();
    test.world.RunFrame(0.02f);
    CHECK(Scale() == 1);
}
