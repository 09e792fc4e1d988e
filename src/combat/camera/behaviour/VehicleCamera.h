#pragma once

#include <optional>

#include "combat/camera/behaviour/CarCameraConfig.h"
#include "combat/camera/behaviour/InputCamera.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Turns round a point above a vehicle.
class VehicleCamera : public InputCamera {
public:
    std::string GetCurrentConfig() const override { return currentConfig.ConfigName; }
    void SetConfig(const std::string& configName, bool) override {
        currentConfig = defaultConfig;
        for (const CarCameraConfig& each : configs) {
            if (!configName.starts_with(each.ConfigName)) continue;
            currentConfig = each;
            break;
        }
    }
    void SetTargetBounds(Vec3 center, Vec3 bounds) override { targetBounds = Bounds{center, bounds / 2}; }

protected:
    virtual Vec3 Offset() const { return cameraTargetOffset + currentConfig.AdditionalOffset; }
    float Distance() const { return Near(Offset().z, 0) ? 1 : Offset().z; }

    CameraPosture HoldBehind(const Object& target, float deltaTime) {
        const Vec3 place = PlaceOf(target);
        // The point above it may lie in a bridge, its middle never does.
        const Vec3 body = targetBounds ? target.Pose().Seen().Point(targetBounds->center) : place + Vec3::Up();
        return InputCamera::HoldBehind(body, place + Vec3(0, Offset().y, 0), Distance(), 0, deltaTime);
    }

    Vec3 FIELD(cameraTargetOffset, Vec3(0, 2, 6), "m");  ///< y: of the point above the vehicle; z: from there back
    CarCameraConfig FIELD(defaultConfig);
    std::vector<CarCameraConfig> FIELD(configs);

    CarCameraConfig currentConfig;
    std::optional<Bounds> targetBounds;  // in its own space
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
