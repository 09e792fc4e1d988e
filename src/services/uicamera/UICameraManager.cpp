#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioListener.h"
#include "engine/objects/ObjectReader.h"
#include "engine/render/camera/Camera.h"
#include "services/sound/ISoundManager.h"
#include "services/uicamera/IUICameraManager.h"

namespace Vontra::Zan::Global::UICamera {

class UICameraManager final : public Component, public virtual IUICameraManager {
    COMPONENT()

    Inject<ISoundManager> soundManager;

    Ref<Camera> FIELD(uiCamera);
    Ref<AudioListener> FIELD(audioListener);
    Ref<Animator> FIELD(animator);  // of the background

    void SetMenuCameraState(bool state) override {
        uiCamera->Owner().SetActive(state);
        soundManager->SetDefaultAudioListener(audioListener.Get());  // the game's own takes over when it comes
    }
    void EnableBackground(bool isEnabled) override { animator->SetBool("Fade", !isEnabled); }

    Transform& CameraPose() const { return uiCamera->Pose(); }
    Vec3 GetCameraPosition() const override { return CameraPose().Position(); }
    Vec3 GetCameraRotation() const override { return CameraPose().Rotation().EulerAngles(); }
    Vec3 GetCameraRightDirection() const override { return CameraPose().Right(); }
    void SetCameraPosition(Vec3 position) override { CameraPose().SetPosition(position); }
    void SetCameraRotation(Vec3 eulerAngles) override { CameraPose().SetRotation(Quat::Euler(eulerAngles)); }
    void SetCameraPositionAndRotation(Vec3 position, Quat rotation) override {
        CameraPose().SetPose(position, rotation);
    }

    float GetFarClipPlane() const override { return uiCamera->FarPlane(); }
    Vec3 ViewportToWorldPoint(Vec3 position) const override { return uiCamera->GetView().ViewportToWorld(position); }
};

}  // namespace Vontra::Zan::Global::UICamera
