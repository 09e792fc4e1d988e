/*
 * Shows a banner when a scene of type Location has loaded and takes it away again on whichever
 * comes first: the end of its time, a change to another kind of actor, or a cutscene. All of these
 * go through the same Close, which therefore has to bear being called at any time.
 */
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There is no tutorial yet: this tells once in each mission which keys there are, and goes by itself, at once
/// when he does something that has other keys.
class WalkHint final : public BaseView {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ICutsceneView> cutsceneView;
    Inject<IRewardCutsceneView> rewardCutsceneView;

    float FIELD(lasts, 10, "s");

    void PostResolved() override {
        BaseView::PostResolved();
        loadSceneManager->AddListener<LoadSceneEvent>(On<&WalkHint::SceneLoad>(this));
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(On<&WalkHint::ActorChange>(this));
    }
    void ActorChange() {
        // The cast also gives null when there is no current actor, so that closes the hint too.
        if (!dynamic_cast<IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor())) Close();
    }
    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        // An event without a scene container is passed over, as is a scene of another type.
        if (scene && scene->sceneType == SceneType::Location) Open();
    }

    void OnFrame() override {
        // Asked anew in each frame, so a hint opened during a cutscene goes as well.
        if (cutsceneView->IsActive() || rewardCutsceneView->IsActive()) Close();
    }

    ViewType GetViewType() const override { return ViewType::Banner; }
    void Open() override {
        BaseView::Open();
        After(lasts, [this] { Close(); });
    }
    void Close() override {
        // Several causes can ask for the same closing, and OnFrame repeats it while a cutscene
        // lasts: without this check BaseView would be closed again and again.
        if (IsActive()) BaseView::Close();
    }
};

}  // namespace Vontra::StandIns
