#include "engine/render/camera/View.h"

#include "engine/math/Scalar.h"

namespace engine {

Vec2 View::HalfExtent(float depth) const {
    const float half = IsOrthographic() ? orthographicSize : depth * std::tan(fieldOfView * ToRadians / 2);
    return {half * width / height, half};
}

Vec3 View::WorldToViewport(Vec3 point) const {
    const Vec3 seen = rotation.Inverse() * (point - position);
    const Vec2 half = HalfExtent(seen.z);
    if (half.x == 0) return {0.5f, 0.5f, 0};  // in the plane of the eye
    return {seen.x / half.x / 2 + 0.5f, seen.y / half.y / 2 + 0.5f, seen.z};
}

Vec3 View::ViewportToWorld(Vec3 point) const {
    const Vec2 half = HalfExtent(point.z);
    return position + rotation * Vec3((point.x * 2 - 1) * half.x, (point.y * 2 - 1) * half.y, point.z);
}

Ray View::ViewportToRay(Vec2 point) const {
    const Vec3 start = ViewportToWorld({point.x, point.y, nearPlane});
    return {start, IsOrthographic() ? rotation * Vec3::Forward() : (start - position).Normalized()};
}

}  // namespace engine
