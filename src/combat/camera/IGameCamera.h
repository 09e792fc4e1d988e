#pragma once

#include "combat/camera/CameraRayResult.h"
#include "core/container/Bean.h"
#include "engine/math/Quat.h"
#include "engine/math/Ray.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Camera {

/// What the player sees.
class IGameCamera : public virtual IBean {
public:
    virtual Vec3 GetGameCameraPosition() const = 0;
    virtual Vec3 GetGameCameraForward() const = 0;
    virtual Quat GetGameCameraRotation() const = 0;
    virtual Object& GetGameCameraTransform() const = 0;
    virtual Vec2 GetNearClipPlaneSize() const = 0;  ///< m, half its width and height

    // Viewport points go from (0, 0) at the lower left to (1, 1), screen points count pixels; z is the depth in metres.
    virtual Vec3 WorldToViewportPoint(Vec3 position) const = 0;
    virtual Vec3 ViewportToScreenPoint(Vec3 position) const = 0;
    virtual Vec3 WorldToScreenPoint(Vec3 position) const = 0;
    virtual bool IsInCameraFrustrum(Vec3 point) const = 0;
    /// Whether the player would see somebody appear there, who is at most so many metres away.
    virtual bool IsInSight(Vec3 ground, float farthest) const = 0;

    /// Through the crosshair: every shot goes where it leads.
    virtual Ray GetShootRay() const = 0;
    /// What lies under the crosshair within so many metres; without a distance, what lay there at the last physics
    /// step.
    virtual CameraRayResult GetCameraFocus(float rayDistance = -1) const = 0;
    virtual CameraRayResult CastCameraRayByScreenPoint(Vec3 screenPoint) const = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
