#include "combat/camera/CameraDummy.h"
#include "engine/math/Scalar.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Camera {

/// A box at the near plane: its middle and its corners have to be seen.
class BoxCameraDummy final : public CameraDummy {
    COMPONENT()

    float FIELD(DummyLength, 0.1f, "m");
    float FIELD(SizeMultiplier, 1);

    Vec2 half;     // m
    Vec3 normals;  // of all surfaces that the last test has met

    /// How far a point lies behind the first obstacle as seen from there.
    float OffsetOf(Vec3 point, Vec3 from, const Object* followed) {
        const Vec3 way = point - from;
        const auto hit = queries->Raycast({from, way.Normalized()}, way.Length(), Obstacles());
        if (!hit || (followed && hit->collider->Owner().IsUnder(*followed))) return 0;
        normals += hit->normal;
        return Distance(point, hit->point);
    }

    std::optional<float> ObstacleOffset(Vec3 targetPosition, const Object* followed) override {
        normals = {};
        float offset = OffsetOf(Center(), targetPosition, followed);
        const Box box{Center(), {half.x, half.y, DummyLength / 2}, posture.rotation};
        if (offset == 0 && !queries->TouchesAny(box, Obstacles())) return {};
        const Vec3 right = posture.rotation * Vec3(half.x, 0, 0), up = posture.rotation * Vec3(0, half.y, 0);
        for (const Vec3 corner : {-right - up, up - right, right + up, right - up}) {
            offset = Max(offset, OffsetOf(Center() + corner, targetPosition, followed));
        }
        return offset > 0 ? std::optional(offset) : std::nullopt;
    }

    void ChangeSize(float halfWidth, float halfHeight) override { half = Vec2(halfWidth, halfHeight) * SizeMultiplier; }
    float GetSize() const override { return nearPlane + DummyLength; }
    Vec3 GetLastCollisionNormal() const override { return normals.Normalized(); }
};

}  // namespace Vontra::Zan::Mission::Camera
