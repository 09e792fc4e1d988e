#pragma once

#include "engine/audio/Audio.h"
#include "engine/objects/World.h"
#include "services/backbutton/IBackButtonManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"

/// A canvas for views: a real panel manager with sound, between a back button and other canvases that only listen.
struct PanelFixture {
    struct Neighbours : Vontra::ICanvasManager, Vontra::IBackButtonManager {
        int switches = 0;
        bool isInMenu = false;

        void OpenLastView() override { ++switches; }
        void OpenSceneView() override {}
        void OpenGlobalView(Vontra::GlobalView) override {}
        bool IsInGlobalView() const override { return isInMenu; }
        void ToggleAllUIs(Vontra::IUIHider&, bool) override {}
        void ResetAllActiveInputCallers() override {}
    };

    Neighbours neighbours;
    FakeLoadSceneManager scenes;
    TestContext test{neighbours, scenes};
    engine::Audio& audio = test.world.AddSystem<engine::Audio>(
        *test.world.GetAssets().Get<engine::MixerSettings>("Game"), test.world.GetTime(), nullptr);
    Vontra::ISoundManager& sounds = test.Start<Vontra::ISoundManager>();
    Vontra::IPanelManager& panels = test.Start<Vontra::IPanelManager>();
};
