#pragma once

#include "combat/camera/behaviour/CameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// A picture of its own. Afterwards the game goes on in the one in which it has stopped.
class CutCamera : public CameraBehaviour {
public:
    bool HasCuts() const override { return true; }
    void OnActivate(Object*) override {
        last = {cameraManager->GetGameCameraPosition(), cameraManager->GetGameCameraRotation()};
        lastOfDummy = dummy->GetPosture();
    }
    void OnDeactivate() override {
        cameraManager->GetGameCameraTransform().Pose().SetPose(last.position, last.rotation);
        dummy->SetPosture(lastOfDummy);
    }

private:
    CameraPosture last, lastOfDummy;
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
