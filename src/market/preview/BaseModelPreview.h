#pragma once

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Bounds.h"
#include "engine/math/Random.h"
#include "market/preview/IModelPreviewManager.h"
#include "market/preview/ModelPreviewInfo.h"
#include "player/input/IInputManager.h"
#include "services/uicamera/IUICameraManager.h"

namespace engine {
class RectTransform;
}

namespace Vontra::Zan::Global::Market {

/// A model that hangs in two pivots. Swipes turn it; after them it comes back to its rest, and then sways. All of it
/// goes on while the game is paused.
class BaseModelPreview : public Component, public virtual IModelPreviewManager, public virtual IPostResolved {
public:
    void StopShow() override;
    void TriggerModelAction() override;
    Object* GetTargetModel() const override { return targetModel.Get(); }

protected:
    ModelPreviewInfo FIELD(modelPreviewInfo);
    Inject<IUICameraManager> uiCameraManager;

    void PostResolved() override;
    void OnFrame() override;

    /// In place of the one before, turned so that it shows its long side.
    void Show(const Template& model);
    Vec3 ModelSize() const { return targetBounds.half * 2; }
    void PutMiddleAt(Vec3 position) { container->Pose().SetPosition(position); }

private:
    void InitContainer();
    void SetHorizontalInput(float value);
    void SetVerticalInput(float value);
    void SetTouchPadPressedInput(float value) { touchPadPressed = value > 0; }
    void Swipe(float value, float filter, float& last, double& changeTime);

    void RotateForInput();
    void ResetRotation();
    void Idle();
    void Turn(Quat horizontal, Quat vertical);
    Quat SwayAbout(Vec3 axis);
    double Now() const { return GetTime().UnscaledNow(); }

    Template FIELD(containerPrefab);  ///< a pivot that turns round, and in it one that tilts

    Inject<IInputManager> inputManager;
    Inject<IPoolManager> poolManager;
    Inject<Random> random;

    Ref<Object> container, horizontalPivot, verticalPivot, targetModel;
    Bounds targetBounds;   // of the model before it is turned
    Vec2 lastInput, step;  ///< of the last swipe; degrees of the next frame
    double lastHorizontalChangeInputTime = 0, lastVerticalChangeInputTime = 0;
    bool touchPadPressed = false;

    static constexpr float Long = 1e9f;  // s: it rests when it is first shown
    float resetTimer = Long, timeForInputNotChanged = Long;
    Quat lastHorizontalRotation, lastVerticalRotation;

    double swayStart = -Long;
    Quat swayHorizontal, swayVertical;
};

}  // namespace Vontra::Zan::Global::Market
