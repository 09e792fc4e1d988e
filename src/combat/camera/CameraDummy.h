#pragma once

#include "combat/camera/ICameraDummy.h"
#include "core/Manager.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Camera {

/// What camera dummies of any shape have in common.
class CameraDummy : public Component, public virtual ICameraDummy {
public:
    float FreeShare(Vec3 start, Vec3 end, float radius, const Object* followed) const override;
    float FreeShareBesideVehicles(Vec3 start, Vec3 end, float radius) const override;
    Vec3 RoomNear(Vec3 place, float radius) const override;
    void SetPosture(const CameraPosture& value) override { posture = value; }
    CameraPosture GetPosture() const override { return posture; }
    void ChangeNearPlaneOffset(float offset) override { nearPlane = offset; }

protected:
    Vec3 Center() const { return posture.position + posture.Forward() * nearPlane; }
    Queries::Filter Obstacles() const { return {LayerMask, Triggers::Ignored}; }
    float FreeShare(Vec3 start, Vec3 end, float radius, const Queries::Filter& obstacles, const Object* followed) const;

    Inject<Queries> queries;

    engine::LayerMask FIELD(LayerMask);   ///< what hides the target
    engine::LayerMask FIELD(besideMask);  ///< the same with vehicles

    CameraPosture posture;
    float nearPlane = 0;  // m
};

}  // namespace Vontra::Zan::Mission::Camera
