#include "combat/camera/behaviour/CameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// The player takes it round its target, as far up and down as he likes.
class ControllableOrbitCameraBehaviour final : public CameraBehaviour {
    COMPONENT()

    Vec3 FIELD(TargetOffset, {}, "m");
    float FIELD(OrbitRadius, 10, "m");
    float FIELD(UpRotationMaxSpeed, 60, "degrees/s");     ///< round, at an input of 1
    float FIELD(RightRotationMaxSpeed, 60, "degrees/s");  ///< up and down
    float FIELD(PositionLerpSpeed, 1, "1/s");
    float FIELD(RotationLerpSpeed, 1, "1/s");

    float currentAlphaAngle = 0, currentBetaAngle = 0;  // degrees, round and down

    std::string GetName() const override { return CameraBehaviourNames::ControllableOrbitCameraName; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook& look,
                                       float deltaTime) override {
        currentAlphaAngle -= look.input.x * UpRotationMaxSpeed * deltaTime - look.turn.y;
        currentBetaAngle += look.input.y * RightRotationMaxSpeed * deltaTime + look.turn.x;
        const Quat rotation = Quat::Euler(currentBetaAngle, currentAlphaAngle, 0);
        const Vec3 pivot = PlaceOf(target) + TargetOffset;
        const CameraPosture tried{pivot - rotation * Vec3::Forward() * OrbitRadius, rotation};
        dummy->SetPosture(tried);
        CameraPosture wanted = tried;
        if (const auto obstacle = dummy->ObstacleOffset(pivot)) {
            wanted.position += tried.Forward() * (*obstacle + dummy->GetSize());
        }
        return CameraPosture::Lerp(currentPosture, wanted, PositionLerpSpeed, RotationLerpSpeed, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
