#pragma once

#include "combat/camera/ICameraDummy.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// What most modes have in common.
class CameraBehaviour : public Component, public ICameraBehaviour {
public:
    void Init(const CameraBehaviourReferences& references) override {
        cameraManager = references.CameraManager;
        dummy = references.CameraDummy;
    }
    std::string GetCurrentConfig() const override { return {}; }
    UpdateLoop GetLoop() const override { return UpdateLoop::AfterFrame; }
    void OnActivate(Object*) override {}
    void OnDeactivate() override {}
    void SetConfig(const std::string&, bool) override {}
    void SetNewTarget(Object*) override {}
    void SetTargetBounds(Vec3, Vec3) override {}
    void StartInterpolation(float) override {}
    std::optional<Vec3> GetPivot() const override { return {}; }
    bool IsNeedAimAssist() const override { return false; }
    bool IsModeForPlayer() const override { return true; }
    bool HasCuts() const override { return false; }

protected:
    /// What moves with the physics is filmed where it is seen, else it would tremble.
    static Vec3 PlaceOf(const Object& target) { return target.Pose().Seen().origin; }

    /// An offset along the view's right and forward without their heights, and straight up.
    static Vec3 FlatOffset(Quat rotation, Vec3 offset) {
        return (rotation * Vec3::Right()).Flat() * offset.x + Vec3(0, offset.y, 0) +
               (rotation * Vec3::Forward()).Flat() * offset.z;
    }
    /// The same for offsets that keep their length however steep the view is.
    static Vec3 HeadOffset(Quat rotation, Vec3 offset) {
        const Vec3 forward = (rotation * Vec3::Forward()).Flat().Normalized();
        return Vec3(forward.z, 0, -forward.x) * offset.x + Vec3(0, offset.y, 0) + forward * offset.z;
    }

    /// The posture, moved towards what it looks at until nothing lies between them.
    CameraPosture PulledIn(CameraPosture posture, Vec3 pivot) {
        dummy->SetPosture(posture);
        posture.position += posture.Forward() * dummy->ObstacleOffset(pivot).value_or(0);
        return posture;
    }

    ICameraManager* cameraManager = nullptr;
    ICameraDummy* dummy = nullptr;
};

/// The one of that name, or the usual one for none; else one that changes nothing.
template <class Config>
Config FindConfig(const std::vector<Config>& configs, const std::string& wanted) {
    const std::string name = wanted.empty() ? Config().ConfigType : wanted;
    for (const Config& each : configs) {
        if (each.ConfigType == name) return each;
    }
    return {};
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
