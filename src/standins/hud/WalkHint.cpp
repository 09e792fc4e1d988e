#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There is no tutorial yet: this tells once in each mission which keys there are, and goes by itself.
class WalkHint final : public BaseView {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;

    float FIELD(lasts, 10, "s");

    void PostResolved() override {
        BaseView::PostResolved();
        loadSceneManager->AddListener<LoadSceneEvent>(On<&WalkHint::SceneLoad>(this), EventContextType::Scene);
    }
    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        if (scene && scene->sceneType == SceneType::Location) Open();
    }

    ViewType GetViewType() const override { return ViewType::Banner; }
    void Open() override {
        BaseView::Open();
        After(lasts, [this] { Close(); });
    }
};

}  // namespace Vontra::StandIns
