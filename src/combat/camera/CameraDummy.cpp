#include "combat/camera/CameraDummy.h"

#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Camera {

float CameraDummy::FreeShare(Vec3 start, Vec3 end, float radius, const Object* followed) const {
    return FreeShare(start, end, radius, Obstacles(), followed);
}

float CameraDummy::FreeShareBesideVehicles(Vec3 start, Vec3 end, float radius) const {
    return FreeShare(start, end, radius, {besideMask, Triggers::Ignored}, nullptr);
}

float CameraDummy::FreeShare(Vec3 start, Vec3 end, float radius, const Queries::Filter& obstacles,
                             const Object* followed) const {
    const Vec3 way = end - start;
    const float length = way.Length();
    if (length == 0) return 1;
    const auto hit = queries->Cast(Sphere{start, radius}, way / length, length, obstacles);
    return !hit || (followed && hit->collider->Owner().IsUnder(*followed)) ? 1 : hit->distance / length;
}

Vec3 CameraDummy::RoomNear(Vec3 place, float radius) const {
    constexpr float Gap = 0.01f;  // m
    constexpr int Walls = 3;      // in a corner
    for (int i = 0; i < Walls; ++i) {
        const auto hit = queries->Cast(Sphere{place, radius}, Vec3::Up(), Gap, Obstacles());
        if (!hit || hit->distance > 0) break;
        place += hit->normal * (radius + Gap - Distance(place, hit->point));
    }
    return place;
}

}  // namespace Vontra::Zan::Mission::Camera
