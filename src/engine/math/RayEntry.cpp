/*
 * Finds where a ray first meets a box, a sphere or a capsule, with the outward normal there. The
 * box is treated as three slabs; the sphere works from the ray's nearest point to the centre; the
 * capsule tries its cylinder first and then asks EnterSphere about both ends. The sphere's sums
 * need a ray direction of length 1. A miss gives an empty result, as does a start inside.
 */
#include "engine/math/RayEntry.h"

#include "engine/math/Scalar.h"

namespace engine {

std::optional<RayEntry> Enter(const Ray& ray, const Bounds& box) {
    const Vec3 offset = ray.origin - box.center;
    const float origin[] = {offset.x, offset.y, offset.z};
    const float direction[] = {ray.direction.x, ray.direction.y, ray.direction.z};
    const float half[] = {box.half.x, box.half.y, box.half.z};
    // Stays negative when the ray starts inside or the box lies behind it.
    float enters = -1, leaves = 1e30f;
    int side = 0;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to this pair of faces, the ray is between them for its whole length or not at
        // all.
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis]) return {};
            continue;
        }
        const float toCenter = -origin[axis] / direction[axis];
        const float through = half[axis] / std::abs(direction[axis]);
        // The last slab entered decides the distance and the face. From x = -5 towards a half size
        // of 1 at 0, the ray enters at 4 and leaves at 6.
        if (toCenter - through > enters) {
            enters = toCenter - through;
            side = axis;
        }
        if (toCenter + through < leaves) leaves = toCenter + through;
    }
    // Leaving one slab before entering another is a miss.
    if (enters < 0 || enters > leaves) return {};
    const float facing = direction[side] > 0 ? -1 : 1;
    return RayEntry{enters, {side == 0 ? facing : 0, side == 1 ? facing : 0, side == 2 ? facing : 0}};
}

std::optional<RayEntry> EnterSphere(const Ray& ray, Vec3 center, float radius) {
    const Vec3 toCenter = center - ray.origin;
    const float nearest = Dot(toCenter, ray.direction);
    // From outside, a sphere whose centre is not ahead can't be entered.
    if (nearest <= 0 || toCenter.SquaredLength() < radius * radius) return {};
    const float squaredMiss = (toCenter - ray.direction * nearest).SquaredLength();
    if (squaredMiss > radius * radius) return {};
    // Half the chord comes off by Pythagoras: nearest 10, miss 3 and radius 5 give 10 - 4 = 6.
    const float distance = nearest - std::sqrt(radius * radius - squaredMiss);
    return RayEntry{distance, (ray.At(distance) - center).Normalized()};
}

std::optional<RayEntry> EnterCapsule(const Ray& ray, Vec3 from, Vec3 to, float radius) {
    const float length = Distance(from, to);
    if (length < 1e-5f) return EnterSphere(ray, from, radius);
    const Vec3 axis = (to - from) / length;
    const Vec3 offset = ray.origin - from;
    const float along = Dot(offset, axis);
    // Clamping finds the closest point of the middle line, so this tests for a start inside the
    // whole capsule.
    if ((offset - axis * Clamp(along, 0.0f, length)).SquaredLength() < radius * radius) return {};

    // The part between the ends is a cylinder: a circle, seen along the axis.
    const Vec3 across = ray.direction - axis * Dot(ray.direction, axis);
    const Vec3 side = offset - axis * along;
    const float square = across.SquaredLength();
    // A ray along the axis never crosses the cylinder's side and can only meet the ends.
    if (square > 1e-12f) {
        const float nearest = -Dot(side, across) / square;
        const float squaredMiss = (side + across * nearest).SquaredLength();
        if (squaredMiss > radius * radius) return {};
        // `across` is shorter than the ray's direction unless they are square to each other;
        // dividing by `square` turns the half chord back into distance along the ray.
        const float distance = nearest - std::sqrt((radius * radius - squaredMiss) / square);
        const float height = along + Dot(ray.direction, axis) * distance;
        if (height >= 0 && height <= length) {
            // A capsule has no dents, so a ray that entered it before its start and is now outside
            // has left it for good.
            if (distance < 0) return {};
            return RayEntry{distance, (side + across * distance).Normalized()};
        }
    }
    const auto first = EnterSphere(ray, from, radius), second = EnterSphere(ray, to, radius);
    return !second || (first && first->distance < second->distance) ? first : second;
}

}  // namespace engine
