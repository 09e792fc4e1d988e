#include "engine/render/camera/Frustum.h"

namespace engine {

Frustum::Frustum(const View& view)
    : position(view.position),
      right(view.rotation * Vec3::Right()),
      up(view.rotation * Vec3::Up()),
      forward(view.rotation * Vec3::Forward()),
      nearPlane(view.nearPlane),
      farPlane(view.farPlane),
      pixels(view.height / 2 / view.HalfExtent(1).y),
      orthographic(view.IsOrthographic()),
      slope(view.HalfExtent(1)),
      reach(orthographic ? Vec2(1, 1) : Vec2(std::sqrt(1 + slope.x * slope.x), std::sqrt(1 + slope.y * slope.y))) {}

bool Frustum::Touches(Vec3 center, float radius) const {
    const Vec3 way = center - position;
    const float depth = Dot(way, forward);
    if (depth + radius < nearPlane || depth - radius > farPlane) return false;
    const float wide = orthographic ? 1 : depth;
    return std::fabs(Dot(way, right)) <= slope.x * wide + reach.x * radius &&
           std::fabs(Dot(way, up)) <= slope.y * wide + reach.y * radius;
}

}  // namespace engine
