#pragma once

#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra {

/// The game shows all the time.
struct FakeCanvasManager : virtual ICanvasManager {
    void OpenSceneView() override {}
    void OpenGlobalView(GlobalView) override {}
    void OpenLastView() override {}
    bool IsInGlobalView() const override { return false; }
    void ToggleAllUIs(IUIHider&, bool) override {}
    void ResetAllActiveInputCallers() override {}
};

}  // namespace Vontra
