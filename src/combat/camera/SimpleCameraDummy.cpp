#include "combat/camera/CameraDummy.h"

namespace Vontra::Zan::Mission::Camera {

/// A ball round the near plane: it only knows whether it touches something.
class SimpleCameraDummy final : public CameraDummy {
    COMPONENT()

    float FIELD(SizeMultiplier, 1.3f);

    float radius = 0;  // m

    std::optional<float> ObstacleOffset(Vec3, const Object*) override {
        return queries->TouchesAny(Sphere{Center(), radius}, Obstacles()) ? std::optional(0.0f) : std::nullopt;
    }
    void ChangeSize(float halfWidth, float halfHeight) override {
        radius = Vec2(halfWidth, halfHeight).Length() * SizeMultiplier;
    }
    float GetSize() const override { return radius + nearPlane; }
    Vec3 GetLastCollisionNormal() const override { return {}; }
};

}  // namespace Vontra::Zan::Mission::Camera
