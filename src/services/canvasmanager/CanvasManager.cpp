/*
 * Switches between the menu's global view and the mission's scene view, keeping time, cameras,
 * light and pause events in step. One flag tells which view is shown and keeps a switch from being
 * done twice. The menu's panel manager is always there, while the mission's panels and canvas are
 * checked before use. Requests that concern all panels go to both managers.
 */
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
    Inject<IPanelManager> panelManager;
    InjectMission<IPanelManager> missionPanelManager;
    InjectMission<ISceneCanvas> sceneCanvas;

    bool isInGlobalView = true;

    const TypeList* PostResolveDependency() const override {
        // PostResolved asks the scene manager and, through HideMenu, works the camera and the
        // global canvas, so they have to be ready before it.
        return Dependencies<ILoadSceneManager, IGlobalCanvas, IUICameraManager, ITimeScaleManager, ILightManager>();
    }
    void PostResolved() override {
        // When a mission scene is already loaded, the scene view counts as open from the start;
        // only the menu is hidden, with no pause event or change of light.
        isInGlobalView = !loadSceneManager->IsAnyMissionSceneLoaded();
        if (!isInGlobalView) HideMenu();
    }

    bool IsInGlobalView() const override { return isInGlobalView; }

    void OpenLastView() override {
        // Without a mission there is no other view to go to, so the menu stays.
        if (!sceneCanvas) return;
        isInGlobalView ? OpenSceneView() : OpenGlobalView(GlobalView::Menu);
    }

    void OpenSceneView() override {
        if (!isInGlobalView) return;
        gameModeManager->ContinueGame();
        // Takes back the pause that OpenGlobalView set under the same object.
        timeScaleManager->Resume(*this);
        HideMenu();
        if (sceneCanvas) sceneCanvas->OpenSceneView();
        RaiseEvent<PauseDeactivateEvent>({});
        lightManager->SwitchLight(LightType::Location);
        // Set after the event, so listeners to PauseDeactivateEvent that ask IsInGlobalView still
        // get true.
        isInGlobalView = false;
        ResetViewCaches();
    }
    void HideMenu() {
        uiCameraManager->SetMenuCameraState(false);
        globalCanvas->CloseGlobalView();
    }

    void OpenGlobalView(GlobalView type) override {
        // Sets the flag and tests its old value in one step: if the global view was open already,
        // only its content changes, and time isn't paused a second time.
        if (std::exchange(isInGlobalView, true)) return globalCanvas->OpenViewByType(type);
        timeScaleManager->Pause(*this);
        if (sceneCanvas) sceneCanvas->CloseSceneView();
        globalCanvas->OpenGlobalView(type);
        uiCameraManager->SetMenuCameraState(true);
        RaiseEvent<PauseActivateEvent>({});
        lightManager->SwitchLight(LightType::Menu);
        // Comes last in both directions, so the caches are reset once the new view is in place.
        ResetViewCaches();
    }

    // What all canvases do

    template <class Do>
    void ForEachPanelManager(Do act) {
        act(*panelManager);
        if (missionPanelManager) act(*missionPanelManager);
    }
    void ResetViewCaches() {
        ForEachPanelManager([](IPanelManager& each) { each.ResetViewCache(); });
    }
    void ResetAllActiveInputCallers() override {
        ForEachPanelManager([](IPanelManager& each) { each.ResetActiveInputCallers(); });
    }
    void ToggleAllUIs(IUIHider& hider, bool status) override {
        // True shows the panels again for this hider and false hides them.
        ForEachPanelManager([&](IPanelManager& each) { status ? each.UnhideUI(hider) : each.HideUI(hider); });
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
