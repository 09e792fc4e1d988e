#pragma once

#include <optional>

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"

namespace engine {

/// Where a ray enters a solid.
struct RayEntry {
    float distance = 0;  ///< m, from the origin
    Vec3 normal;         ///< of the surface there
};

// A ray that starts inside doesn't enter.
std::optional<RayEntry> Enter(const Ray& ray, const Bounds& box);
std::optional<RayEntry> EnterSphere(const Ray& ray, Vec3 center, float radius);
/// `from` and `to` are the centres of its round ends.
std::optional<RayEntry> EnterCapsule(const Ray& ray, Vec3 from, Vec3 to, float radius);

}  // namespace engine
