#include "combat/camera/CameraDummy.h"

#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Camera {

float CameraDummy::FreeShare(Vec3 start, Vec3 end, float radius, const Object* followed) const {
    const Vec3 way = end - start;
    const float length = way.Length();
    if (length == 0) return 1;
    const auto hit = queries->Cast(Sphere{start, radius}, way / length, length, Obstacles());
    return !hit || (followed && hit->collider->Owner().IsUnder(*followed)) ? 1 : hit->distance / length;
}

}  // namespace Vontra::Zan::Mission::Camera
