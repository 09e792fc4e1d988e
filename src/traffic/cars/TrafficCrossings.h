#pragma once

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "engine/physics/Queries.h"
#include "traffic/cars/TrafficCar.h"
#include "world/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// Lets drivers over crossings: nobody begins who would have to stop in the middle because the street behind it is
/// full, and of those whose ways cut each other one after the other goes. Whoever can no longer stop drives on,
/// though it turns red before him.
class TrafficCrossings {
public:
    using Cars = std::vector<std::shared_ptr<Vehicle::VehicleContainer>>;

    /// `stops`: for what drivers brake; `redLights`: what closes a lane.
    TrafficCrossings(const LayerMask& stops, const LayerMask& redLights) : stops(stops), redLights(redLights) {}

    /// Each step before it drives: says how far it may go.
    void Approach(TrafficCar& car, const Cars& cars, Random& random) const;

private:
    static float GapBefore(const TrafficCar& car, const Cars& cars);
    static bool IsFirstInLane(const TrafficCar& car, const Cars& cars);
    void ChooseWay(TrafficCar& car, Random& random) const;
    bool IsRed(const RoadPoint& stopLine) const;
    bool IsKeptWaiting(const TrafficCar& car, const Cars& cars) const;
    bool WouldHinder(const TrafficCar& car, const Cars& cars) const;
    const RoadPoint* NextLine(const TrafficCar& car, float reach) const;
    bool IsFreeBehindLine(const TrafficCar& car) const;
    const RoadPoint& MainWayFrom(const RoadPoint& point) const;
    bool HasRoomBehind(TrafficCar& car, const Cars& cars) const;

    Inject<Queries> queries;
    Inject<IRoadManager> roadManager;
    const LayerMask& stops;
    const LayerMask& redLights;
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
