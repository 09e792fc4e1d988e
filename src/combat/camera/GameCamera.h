#pragma once

#include "combat/camera/IGameCamera.h"
#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/physics/Queries.h"
#include "engine/render/camera/Camera.h"

namespace Vontra::Zan::Mission::Camera {

/// The camera of a mission, and what its crosshair finds.
class GameCamera : public Component, public virtual IGameCamera {
public:
    Vec3 GetGameCameraPosition() const override { return gameCamera->Pose().Position(); }
    Vec3 GetGameCameraForward() const override { return gameCamera->Pose().Forward(); }
    Quat GetGameCameraRotation() const override { return gameCamera->Pose().Rotation(); }
    Object& GetGameCameraTransform() const override { return gameCamera->Owner(); }
    Vec2 GetNearClipPlaneSize() const override;
    Vec3 WorldToViewportPoint(Vec3 position) const override { return gameCamera->GetView().WorldToViewport(position); }
    Vec3 ViewportToScreenPoint(Vec3 position) const override {
        return gameCamera->GetView().ViewportToScreen(position);
    }
    Vec3 WorldToScreenPoint(Vec3 position) const override { return gameCamera->GetView().WorldToScreen(position); }
    bool IsInCameraFrustrum(Vec3 point) const override;
    bool IsInSight(Vec3 ground, float farthest) const override;
    Ray GetShootRay() const override { return gameCamera->GetView().ViewportToRay(crosshairPosition); }
    CameraRayResult GetCameraFocus(float rayDistance) const override {
        return rayDistance > 0 ? GetRayFocus(GetShootRay(), rayDistance) : lastFocus;
    }
    CameraRayResult CastCameraRayByScreenPoint(Vec3 screenPoint) const override;

protected:
    void RefreshFocus() { lastFocus = GetRayFocus(GetShootRay(), UsualFocusDistance()); }

    Ref<engine::Camera> PART(gameCamera);
    Vec2 crosshairPosition{0.5f, 0.5f};  // in the viewport

private:
    CameraRayResult GetRayFocus(const Ray& ray, float focusDistance) const;
    float UsualFocusDistance() const { return maxFocusDistance > 0 ? maxFocusDistance : gameCamera->FarPlane(); }

    Inject<Queries> queries;

    LayerMask FIELD(focusLayerMask);         ///< what the crosshair finds
    LayerMask FIELD(coverLayerMask);         ///< what hides people and cars from him
    float FIELD(maxFocusDistance, -1, "m");  ///< 0 or less: as far as one sees

    CameraRayResult lastFocus;
};

}  // namespace Vontra::Zan::Mission::Camera
