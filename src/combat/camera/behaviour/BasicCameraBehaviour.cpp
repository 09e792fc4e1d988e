#include "combat/camera/behaviour/CameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Stays at a fixed offset from its target, and looks at it.
class BasicCameraBehaviour final : public CameraBehaviour {
    COMPONENT()

    Vec3 FIELD(TargetOffset, {}, "m");  ///< of what it looks at
    Vec3 FIELD(CameraOffset, {}, "m");  ///< from there
    float FIELD(PositionLerpSpeed, 1, "1/s");
    float FIELD(RotationLerpSpeed, 1, "1/s");

    CameraPosture lastValidPosture;

    std::string GetName() const override { return CameraBehaviourNames::BasicCameraName; }
    void OnActivate(Object*) override { lastValidPosture = dummy->GetPosture(); }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook&,
                                       float deltaTime) override {
        const Vec3 pivot = PlaceOf(target) + TargetOffset;
        const Vec3 way = pivot - dummy->GetPosture().position;
        const CameraPosture tried{pivot + CameraOffset, way == Vec3() ? target.Pose().Rotation() : Quat::Look(way)};
        dummy->SetPosture(tried);
        if (!dummy->ObstacleOffset(pivot)) lastValidPosture = tried;
        return CameraPosture::Lerp(currentPosture, lastValidPosture, PositionLerpSpeed, RotationLerpSpeed, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
