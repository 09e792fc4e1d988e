#pragma once

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "engine/physics/Queries.h"
#include "player/manager/IPlayerManager.h"
#include "traffic/cars/TrafficCar.h"
#include "world/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// Moves cars without a body along the lanes of the city. Their drivers look ahead with boxes: before the car and at
/// its front corners, where they stop at once, and farther on, where they slow down.
class TrafficDriving {
public:
    /// `stops`: for what they brake; `walkers`: those of them who stop for a car too, if it only dares to drive.
    /// `redLights`: what closes a lane.
    TrafficDriving(const LayerMask& stops, const LayerMask& walkers, const LayerMask& redLights)
        : checkCollisionLayer(stops), walkers(walkers), redLights(redLights) {}

    /// Puts the feelers where the record says.
    static void SetupSensors(TrafficCar& car);
    /// One step. False: something is in its way, and it stops.
    bool MoveSimpleCar(TrafficCar& car, bool needUpdateFakePhysics);
    /// It rolls out, and stands.
    static void Halt(TrafficCar& car, bool needUpdateFakePhysics);

    /// Most keep to their lane. Null at its end.
    static const RoadPoint* GetNextPoint(const RoadPoint& point, const IRoadManager& roads, Random& random);
    const RoadPoint* GetNextPoint(const RoadPoint& point) { return GetNextPoint(point, *roadManager, random); }
    /// Where the main road from there comes nearest to that place.
    const RoadPoint& NearestOnWay(const RoadPoint& from, Vec3 place) const;
    Random& Chance() { return random; }

private:
    struct Sight {
        bool mustStop = false, mustSlow = false, mustCreep = false;
    };
    Queries::Filter Ahead(const TrafficCar& car) const;
    Sight LookAhead(TrafficCar& car) const;
    bool MeetsFarAhead(const TrafficCar& car) const;
    bool Meets(const TrafficCar& car, const Object& sensor, Vec3 half) const;
    /// People walk past before it, one after the other, and it has waited for long.
    Sight LookAtWalkers(const TrafficCar& car) const;
    void NoteWhoStops(TrafficCar& car) const;
    static void MoveTo(TrafficCar& car, Vec3 position, Quat rotation);
    const RoadPoint* PointAfter(const TrafficCar& car);
    bool IsFreeBeside(const TrafficCar& car, const RoadPoint& lane) const;
    static void ChooseSpeed(TrafficCar& car, float angle);

    static constexpr uint64_t Seed = 100501;
    Random random{Seed};

    Inject<Queries> queries;
    Inject<IRoadManager> roadManager;
    Inject<IPlayerManager> playerManager;
    const LayerMask& checkCollisionLayer;
    const LayerMask& walkers;
    const LayerMask& redLights;
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
