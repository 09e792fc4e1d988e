#pragma once

#include <optional>

#include "combat/camera/CameraPosture.h"
#include "core/container/Bean.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Camera {

/// Goes ahead of the camera to the places where it might stand, and tells what is in its way there.
class ICameraDummy : public virtual IBean {
public:
    /// How far it stands behind the nearest obstacle as seen from `targetPosition`, in metres; nothing when the view is
    /// free. What belongs to `followed` is no obstacle.
    virtual std::optional<float> ObstacleOffset(Vec3 targetPosition, const Object* followed = nullptr) = 0;
    /// How much of the way from `start` to `end` a ball can go, from 0 to 1.
    virtual float FreeShare(Vec3 start, Vec3 end, float radius, const Object* followed = nullptr) const = 0;
    /// The same if vehicles are in its way, too.
    virtual float FreeShareBesideVehicles(Vec3 start, Vec3 end, float radius) const = 0;
    /// That place, or beside the walls that a ball would touch there.
    virtual Vec3 RoomNear(Vec3 place, float radius) const = 0;
    virtual void SetPosture(const CameraPosture& posture) = 0;
    virtual CameraPosture GetPosture() const = 0;

    // It is as large as the camera's near plane.
    virtual void ChangeSize(float halfWidth, float halfHeight) = 0;
    virtual void ChangeNearPlaneOffset(float offset) = 0;
    virtual float GetSize() const = 0;  ///< m, along its view
    /// The mean of all surfaces that the last test has met.
    virtual Vec3 GetLastCollisionNormal() const = 0;
};

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
