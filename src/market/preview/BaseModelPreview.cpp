/*
 * Hangs one pooled model in two nested pivots and sets their rotations frame by frame. The input
 * handlers leave behind a value and some clocks, from which OnFrame picks one of three motions:
 * turning after a swipe, coming back to rest, or swaying. Turning stores the rotations that coming
 * back starts from, and coming back clears the sway so that a new one is drawn. Show has to run
 * before the pivots can be used, since it takes them from the pool.
 */
#include "market/preview/BaseModelPreview.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/objects/Search.h"
#include "engine/render/StagePart.h"

namespace Vontra::Zan::Global::Market {

void BaseModelPreview::PostResolved() {
    inputManager->SubscribeToInputEvent(InputType::Horizontal, On<&BaseModelPreview::SetHorizontalInput>(this));
    inputManager->SubscribeToInputEvent(InputType::Vertical, On<&BaseModelPreview::SetVerticalInput>(this));
    inputManager->SubscribeToInputEvent(InputType::TouchPadPress, On<&BaseModelPreview::SetTouchPadPressedInput>(this));
}

// What is shown

void BaseModelPreview::InitContainer() {
    if (container) return;
    container = &poolManager->GetFromPool(containerPrefab);
    horizontalPivot = container->Children().front();
    verticalPivot = horizontalPivot->Children().front();
}

void BaseModelPreview::Show(const Template& model) {
    InitContainer();
    Turn({}, {});
    StopShow();
    Object& shown = poolManager->GetFromPool(model);
    targetModel = &shown;
    const std::vector<Visual*> visuals = ComponentsBelow<Visual>(shown);
    // Starts from the first visual and not from an empty box, which could draw in a point that no
    // visual covers.
    targetBounds = visuals.empty() ? Bounds() : visuals.front()->WorldBounds();
    for (const Visual* const visual : visuals) targetBounds = targetBounds.Including(visual->WorldBounds());

    const bool isWide = targetBounds.half.x > targetBounds.half.z;
    const Quat turn = Quat::Euler(0, isWide ? 1 : 90, 0);
    shown.SetParent(verticalPivot.Get());
    // Cancels the measured centre, so that the model turns about its middle: with the centre at
    // (0, 1, 0) it hangs at (0, -1, 0). This counts on bounds taken while the model stood
    // unrotated at the world's origin.
    shown.Pose().SetLocal(turn * -targetBounds.center, turn, shown.Pose().LocalScale());
}

void BaseModelPreview::StopShow() {
    if (targetModel) poolManager->ReturnToPool(targetModel.Get());
    targetModel = {};
}

void BaseModelPreview::TriggerModelAction() {
    Animator* const animator = targetModel ? FindComponentBelow<Animator>(*targetModel) : nullptr;
    if (animator) animator->SetTrigger(modelPreviewInfo.ActionAnimationStateName);
}

// How it moves

void BaseModelPreview::Swipe(float value, float filter, float& last, double& changeTime) {
    // Even a swipe below the filter holds off the return to rest, but resetTimer stays as it is,
    // so a sway goes on.
    timeForInputNotChanged = 0;
    if (std::abs(value) <= filter) return;
    last = value;
    changeTime = Now();
    resetTimer = 0;
}
void BaseModelPreview::SetHorizontalInput(float value) {
    Swipe(value, modelPreviewInfo.HorizontalInputFilter, lastInput.x, lastHorizontalChangeInputTime);
}
void BaseModelPreview::SetVerticalInput(float value) {
    Swipe(value, modelPreviewInfo.VerticalInputFilter, lastInput.y, lastVerticalChangeInputTime);
}

void BaseModelPreview::OnFrame() {
    if (!targetModel) return;
    // A held touch pad keeps the last swipe at the start of its speed curves.
    if (touchPadPressed) {
        resetTimer = timeForInputNotChanged = 0;
        lastHorizontalChangeInputTime = lastVerticalChangeInputTime = Now();
    }
    timeForInputNotChanged += GetTime().UnscaledDelta();
    const ModelPreviewInfo& info = modelPreviewInfo;
    const float turning = std::max(info.HorizontalSpeedCurve.Duration(), info.VerticalSpeedCurve.Duration());
    // With the default curves a single swipe turns it for 1 s and brings it back for 0.8 s; then
    // it sways, until a swipe past the filter or a press sets resetTimer to 0.
    if (resetTimer > info.ResetSpeedCurve.Duration()) {
        Idle();
    } else if (timeForInputNotChanged <= turning) {
        RotateForInput();
    } else {
        ResetRotation();
    }
}

/// By what the frame before has made of the last swipe.
void BaseModelPreview::RotateForInput() {
    const Vec2 turn = step;
    const float delta = GetTime().UnscaledDelta();
    const auto since = [&](double time) { return static_cast<float>(Now() - time); };
    // With the default curve an input of 1 gives 240 * 0.02 = 4.8 degrees at first in a frame of
    // 0.02 s, applied in the next one.
    step.x = lastInput.x * modelPreviewInfo.HorizontalSpeedCurve.Evaluate(since(lastHorizontalChangeInputTime)) * delta;
    step.y = lastInput.y * modelPreviewInfo.VerticalSpeedCurve.Evaluate(since(lastVerticalChangeInputTime)) * delta;

    // It tilts the way the finger goes, whichever side it shows.
    const bool isSeenFromFront = Dot(verticalPivot->Pose().Right(), uiCameraManager->GetCameraRightDirection()) > 0;
    lastHorizontalRotation = horizontalPivot->Pose().LocalRotation() * Quat::AngleAxis(turn.x, Vec3::Up());
    lastVerticalRotation =
        verticalPivot->Pose().LocalRotation() * Quat::AngleAxis(isSeenFromFront ? -turn.y : turn.y, Vec3::Right());
    Turn(lastHorizontalRotation, lastVerticalRotation);
}

void BaseModelPreview::ResetRotation() {
    swayStart = -Long;
    resetTimer += GetTime().UnscaledDelta();
    const float share = modelPreviewInfo.ResetSpeedCurve.Evaluate(resetTimer);
    // From the stored rotations, not the current ones, because share counts from the start of the
    // way.
    Turn(Slerp(lastHorizontalRotation, {}, share), Slerp(lastVerticalRotation, {}, share));
}

void BaseModelPreview::Idle() {
    // The default curve is 0 at both ends, so new angles can be drawn after 5 s without a jump.
    if (Now() - swayStart > modelPreviewInfo.IdleSpeedCurve.Duration()) {
        swayHorizontal = SwayAbout(Vec3::Up());
        swayVertical = SwayAbout(Vec3::Right());
        swayStart = Now();
    }
    const float share = modelPreviewInfo.IdleSpeedCurve.Evaluate(static_cast<float>(Now() - swayStart));
    Turn(Slerp({}, swayHorizontal, share), Slerp({}, swayVertical, share));
}

Quat BaseModelPreview::SwayAbout(Vec3 axis) {
    return Quat::AngleAxis(random->Range(-modelPreviewInfo.IdleAngle, modelPreviewInfo.IdleAngle), axis);
}

void BaseModelPreview::Turn(Quat horizontal, Quat vertical) {
    horizontalPivot->Pose().SetLocalRotation(horizontal);
    verticalPivot->Pose().SetLocalRotation(vertical);
}

}  // namespace Vontra::Zan::Global::Market
