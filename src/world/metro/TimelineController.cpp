#include "world/metro/TimelineController.h"

#include "quests/cutsceneui/ICutsceneUIController.h"

namespace Vontra::Zan::Mission::Metro {

void TimelineController::StartCutScene(ICutsceneUIController& controller, const Transform& place,
                                       Action<void()> onStop) {
    cutsceneUiController = &controller;
    stopped = std::move(onStop);
    Object& stage = playableDirector->Owner();
    stage.Pose().SetPose(place.Position(), place.Rotation());
    stage.SetActive(true);
    playableDirector->Play();
    isActive = true;
    canBeSkipped = false;
    activateTime = GetTime().UnscaledNow();
    controller.HideUi();
}

void TimelineController::OnFrame() {
    if (!isActive) return;
    const double age = GetTime().UnscaledNow() - activateTime;
    if (age >= playableDirector->Duration()) return StopCutScene();
    if (age < TimeForSkip || std::exchange(canBeSkipped, true)) return;
    cutsceneUiController->ActivateSkipButton([this] { StopCutScene(); });
}

void TimelineController::Abandon() {
    stopped = {};
    StopCutScene();
}

void TimelineController::StopCutScene() {
    if (!isActive) return;
    isActive = false;
    playableDirector->Stop();
    playableDirector->Owner().SetActive(false);
    if (cutsceneUiController) cutsceneUiController->UnHideUi();
    if (const Action<void()> next = std::exchange(stopped, {})) next();
}

}  // namespace Vontra::Zan::Mission::Metro
