#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "services/canvasmanager/ISceneCanvas.h"
#include "services/canvasmanager/RefuseParent.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::Zan::Global::CanvasManager {

class SceneCanvas final : public Component, public virtual ISceneCanvas, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPanelManager> panelManager;
    Inject<IDefaultView> defaultView;
    Inject<ICommonGameView> commonGameView;
    Inject<ICameraManager> cameraManager;

    Ref<IView> previousControlPanel;  // as the player left the game

    void PostResolved() override {
        RefuseParent(Owner());
        cameraManager->SetCameraState(false);
        loadSceneManager->AddListener<LoadSceneEvent>(On<&SceneCanvas::OnSceneLoad>(this));
        loadSceneManager->AddListener<BeforeLoadSceneEvent>(On<&SceneCanvas::BeforeSceneLoad>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (container && container->sceneType == SceneType::Location) OpenSceneView();
    }
    void BeforeSceneLoad(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType == SceneType::Mission) panelManager->CloseAllPanels();
    }

    void OpenSceneView() override {
        Owner().SetActive(true);
        commonGameView->Open();
        if (previousControlPanel && !panelManager->GetCurrentOpenedContentView()) {
            previousControlPanel->Open();
        } else {
            defaultView->Open();
        }
        cameraManager->SetCameraState(true);
    }
    void CloseSceneView() override {
        Owner().SetActive(false);
        commonGameView->Close();
        previousControlPanel = panelManager->GetCurrentOpenedContentView();
        if (previousControlPanel) previousControlPanel->Close();
        cameraManager->SetCameraState(false);
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
