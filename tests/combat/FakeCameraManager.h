#pragma once

#include <stdexcept>

#include "combat/camera/CameraRayResult.h"
#include "combat/camera/ICameraManager.h"
#include "engine/base/Tracked.h"
#include "engine/render/Material.h"
#include "engine/render/camera/Camera.h"

namespace Vontra {

/// A camera that stands still and sees nothing, but knows whom it follows.
class FakeCameraManager : public Tracked, public virtual ICameraManager {
public:
    Object* target = nullptr;
    ClearFlags flags = ClearFlags::SkyBox;

    Vec3 GetGameCameraPosition() const override { return {}; }
    Vec3 GetGameCameraForward() const override { return Vec3::Forward(); }
    Quat GetGameCameraRotation() const override { return {}; }
    Object& GetGameCameraTransform() const override { throw std::logic_error("this camera is a fake"); }
    Vec2 GetNearClipPlaneSize() const override { return {}; }
    Vec3 WorldToViewportPoint(Vec3) const override { return {}; }
    Vec3 ViewportToScreenPoint(Vec3) const override { return {}; }
    Vec3 WorldToScreenPoint(Vec3) const override { return {}; }
    bool IsInCameraFrustrum(Vec3) const override { return false; }
    bool IsInSight(Vec3, float) const override { return false; }
    Ray GetShootRay() const override { return {}; }
    CameraRayResult GetCameraFocus(float) const override { return {}; }
    CameraRayResult CastCameraRayByScreenPoint(Vec3) const override { return {}; }

    Object* SetFollowTarget(Object* newTarget, bool) override { return std::exchange(target, newTarget); }
    void SetFollowTargetBounds(Vec3, Vec3) override {}
    Object* GetFollowTarget() const override { return target; }
    void SetMode(const std::string&, const std::string&) override {}
    void SetConfig(const std::string&) override {}
    ICameraBehaviour* GetCurrentMode() const override { return nullptr; }
    bool IsCurrentModeForPlayer() const override { return true; }
    void SetCameraState(bool) override {}
    void SetCrosshairPosition(Vec2) override {}
    void StartCameraEffect(CameraEffect) override {}
    void StopCameraEffect() override {}
    void SetTransparencyAffectedMaterials(std::vector<Material>) override {}
    void SetClearFlags(ClearFlags newFlags) override { flags = newFlags; }
    void SetBackgroundColor(Color) override {}
    void SetCameraSensitivity(float) override {}
    float GetCameraSensitivity() const override { return 1; }
    void FocusOnTarget(const CameraFocusParameters&) override {}
};

}  // namespace Vontra
