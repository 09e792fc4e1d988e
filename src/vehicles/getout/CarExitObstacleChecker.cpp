#include "vehicles/getout/CarExitObstacleChecker.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {
constexpr float CapsuleRadius = 0.25f;  // m
constexpr float PointYOffset = 0.6f;    // m above the seat's foot
}  // namespace

void CarExitObstacleChecker::SetCarParams(IVehiclePresenter& presenter, Vec3 carSize) {
    vehicle = &presenter;
    carDimensions = carSize;
    capsuleHeight = Max(0.3f * carSize.y, 0.1f);
}

bool CarExitObstacleChecker::IsSeatBlocked(size_t seat) const {
    const std::vector<VehicleSit>& seats = vehicle->GetSeats();
    const VehicleSit& sit = seats[std::min(seat, seats.size() - 1)];
    return HasObstacle(sit.sitPosition->Pose().Position(), sit.openPosition->Pose().Position());
}

bool CarExitObstacleChecker::HasObstacle(Vec3 startCast, Vec3 endCast) const {
    const Object& car = vehicle->GetRootGameObject();
    const Vec3 up = car.Pose().Up(), lower = startCast + up * PointYOffset, way = endCast - startCast;
    const Capsule person{lower, lower + up * capsuleHeight, CapsuleRadius};
    const Queries& queries = car.GetWorld().Get<Physics>();
    const auto hits = queries.CastAll(person, way.Normalized(), way.Length(), {obstacleLayerMask, Triggers::Ignored});
    return std::any_of(hits.begin(), hits.end(),
                       [&](const Queries::Hit& hit) { return !hit.collider->Owner().IsUnder(car); });
}

Vec3 CarExitObstacleChecker::GetFreeAroundExitPoint() const {
    const Transform& pose = vehicle->GetRootGameObject().Pose();
    const Vec3 center = pose.Position(), ahead = pose.Forward(), up = pose.Up();
    const Vec3 toEnd = ahead * (carDimensions.z / 2 + CapsuleRadius / 2);
    const Vec3 roof = center + up * carDimensions.y, toSide = pose.Right() * (carDimensions.x / 2);
    const struct {
        Vec3 point, outwards;
    } candidates[] = {{center - toEnd, -ahead}, {center + toEnd, ahead}, {roof - toSide, up}, {roof + toSide, up}};
    for (const auto& [point, outwards] : candidates) {
        if (!HasObstacle(point - outwards * CapsuleRadius, point)) return point;
    }
    return center;
}

}  // namespace Vontra::Zan::Mission::Vehicle
