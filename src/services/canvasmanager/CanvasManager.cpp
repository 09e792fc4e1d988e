#include "core/Manager.h"
#include "services/canvasmanager/IGlobalCanvas.h"
#include "services/canvasmanager/ISceneCanvas.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/light/ILightManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/uicamera/IUICameraManager.h"

namespace Vontra::Zan::Global::CanvasManager {

class CanvasManager final : public Component,
                            public virtual ICanvasManager,
                            public virtual ITimeScaleChanger,
                            public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGlobalCanvas> globalCanvas;
    Inject<IUICameraManager> uiCameraManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ILightManager> lightManager;
    Inject<IGameModeManager> gameModeManager;

    std::vector<Ref<IPanelManager>> activePanelManagers;
    Ref<ISceneCanvas> sceneCanvas;  // null while there is no mission
    bool isInGlobalView = true;

    const TypeList* PostResolveDependency() const override {
        return Dependencies<ILoadSceneManager, IGlobalCanvas, IUICameraManager, ITimeScaleManager, ILightManager>();
    }
    void PostResolved() override {
        isInGlobalView = !loadSceneManager->IsAnyMissionSceneLoaded();
        if (!isInGlobalView) HideMenu();
    }

    void SetSceneCanvas(ISceneCanvas& newSceneCanvas) override { sceneCanvas = &newSceneCanvas; }
    bool IsInGlobalView() const override { return isInGlobalView; }

    void OpenLastView() override {
        if (!sceneCanvas) return;
        isInGlobalView ? OpenSceneView() : OpenGlobalView(GlobalView::Menu);
    }

    void OpenSceneView() override {
        if (!isInGlobalView) return;
        gameModeManager->ContinueGame();
        timeScaleManager->Resume(*this);
        HideMenu();
        if (sceneCanvas) sceneCanvas->OpenSceneView();
        RaiseEvent<PauseDeactivateEvent>({});
        lightManager->SwitchLight(LightType::Location);
        isInGlobalView = false;
        ResetViewCaches();
    }
    void HideMenu() {
        uiCameraManager->SetMenuCameraState(false);
        globalCanvas->CloseGlobalView();
    }

    void OpenGlobalView(GlobalView type) override {
        if (isInGlobalView) return globalCanvas->OpenViewByType(type);
        timeScaleManager->Pause(*this);
        if (sceneCanvas) sceneCanvas->CloseSceneView();
        globalCanvas->OpenGlobalView(type);
        uiCameraManager->SetMenuCameraState(true);
        RaiseEvent<PauseActivateEvent>({});
        lightManager->SwitchLight(LightType::Menu);
        isInGlobalView = true;
        ResetViewCaches();
    }

    // What all canvases do

    void PanelManagerResolved(IPanelManager& panelManager) override {
        std::erase_if(activePanelManagers, [](const auto& each) { return !each; });
        activePanelManagers.emplace_back(&panelManager);
    }
    void ResetViewCaches() {
        for (const Ref<IPanelManager>& each : activePanelManagers) {
            if (each) each->ResetViewCache();
        }
    }
    void ResetAllActiveInputCallers() override {
        for (const Ref<IPanelManager>& each : activePanelManagers) {
            if (each) each->ResetActiveInputCallers();
        }
    }
    void ToggleAllUIs(IUIHider& hider, bool status) override {
        for (const Ref<IPanelManager>& each : activePanelManagers) {
            if (each) status ? each->UnhideUI(hider) : each->HideUI(hider);
        }
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
