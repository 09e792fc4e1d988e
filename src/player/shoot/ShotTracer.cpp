#include "player/shoot/ShotTracer.h"

#include "combat/shoot/Hittable.h"
#include "combat/shoot/ShootUtils.h"
#include "combat/universaldialing/EntityId.h"
#include "engine/math/RayEntry.h"
#include "engine/objects/Search.h"
#include "player/presenters/IPlayerPresenter.h"

namespace Vontra::Zan::Mission::PlayerShoot {

void ShotTracer::SetBoundAngels(float newXMaxAngle, float newYMaxAngle) {
    xMaxAngle = newXMaxAngle;
    yMaxAngle = newYMaxAngle;
    shouldClampDir = true;
}

void ShotTracer::SetBoundVolume(const Bounds* innerShooterBounds) {
    isBounded = innerShooterBounds;
    bounds = isBounded ? *innerShooterBounds : Bounds();
}

std::optional<Queries::Hit> ShotTracer::Cast(Vec3 start, Vec3 direction, float length) const {
    constexpr int MostOwnParts = 8;  // of him or his vehicle, one after another
    constexpr float Skin = 0.01f;    // m
    float passed = 0;
    for (int i = 0; i < MostOwnParts; ++i) {
        auto hit =
            physics->Raycast({start + direction * passed, direction}, length - passed, {layers, Triggers::Ignored});
        if (!hit) return {};
        passed += hit->distance;
        hit->distance = passed;
        const int id = EntityIdOf(*hit->collider);
        const bool isOwn = id != -1 && (id == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(id, false));
        if (!isOwn) return hit;
        passed += Skin;
        if (passed >= length) return {};
    }
    return {};
}

ShotResult ShotTracer::Trace(Vec3 start, Vec3 way, Start from) const {
    const float length = way.Length();
    const Vec3 direction = way.Normalized();
    ShotResult result;
    result.HitPosition = start + way;
    result.ShootDirection = result.SurfaceNormal = way;
    result.RayLength = length;
    start = LeaveVolume(start, direction, length);
    if (from == Start::Behind && !isBounded) start -= direction;
    if (const auto hit = Cast(start, direction, length)) {
        result.ShootedHittable = FindComponent<Hittable>(hit->collider->Owner());
        result.ShootedHittableID = EntityIdOf(*hit->collider);
        result.RayLength = hit->distance;
        result.HitPosition = hit->point;
        result.SurfaceNormal = hit->normal;
        result.Missed = false;
    }
    return result;
}

ShotResult ShotTracer::Aim(const Object& muzzle) const {
    const Vec3 start = muzzle.Pose().Position();
    Ray ray = camera->GetShootRay();
    ray.origin = LeaveVolume(ray.origin, ray.direction, MaxRayLength);
    Vec3 direction = ray.direction;
    const auto seen = Cast(ray.origin, ray.direction, MaxRayLength);
    if (seen && Dot(seen->point - ray.origin, seen->point - start) > 0) direction = (seen->point - start).Normalized();
    if (shouldClampDir) direction = ShootUtils::GetClampDirection(muzzle.Pose(), direction, xMaxAngle, yMaxAngle);
    return Trace(start, direction * MaxRayLength);
}

/// Back from far away, the ray meets the volume where it leaves it.
Vec3 ShotTracer::LeaveVolume(Vec3 start, Vec3 direction, float distance) const {
    constexpr float BoundsExitOffset = 0.1f;  // m
    if (!isBounded) return start;
    const Transform& pose = playerManager->GetCurrentPlayerPresenter().GetTransform().Pose();
    const Vec3 local = pose.DirectionToLocal(direction).Normalized();
    const Vec3 far = pose.PointToLocal(start) + local * distance;
    const auto entry = Enter(Ray{far, -local}, bounds);
    return entry ? pose.ToWorld().Point(far - local * (entry->distance - BoundsExitOffset)) : start;
}

}  // namespace Vontra::Zan::Mission::PlayerShoot
