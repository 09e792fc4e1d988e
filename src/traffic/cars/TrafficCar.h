#pragma once

#include <limits>

#include "engine/math/Bounds.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/owner/VehicleContainer.h"
#include "world/roads/RoadPoint.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// A car of the road traffic.
struct TrafficCar final : Vehicle::VehicleContainer {
    /// Simple: moved along its lane, or parked, without a body. Physics: something has touched it.
    enum class State { Simple, Physics };
    static constexpr float LongAgo = std::numeric_limits<float>::max();
    static constexpr float Endless = std::numeric_limits<float>::max();  // m

    State CurrentState = State::Simple;
    bool Parking = false;                 ///< nobody drives it on
    double LeftTime = 0;                  ///< s of game time, when somebody got out of it here
    const RoadPoint* NextNode = nullptr;  ///< where it drives to; null: it stands
    float Velocity = 0;                   ///< m/s that its driver wants
    float VelocityMax = 0;
    float Speed = 0;         ///< m/s that it has by now
    float StopRate = 0;      ///< m/s², with which it comes to a stand
    bool Accelerate = true;  ///< nothing is before it

    float StopWaitingTime = LongAgo;  ///< s since it had to stop
    float BumpWaitingTime = LongAgo;  ///< s since something ran into it
    float MaxStopWaitingTime = 0, MaxBumpWaitingTime = 0;
    float HeldUpTime = 0;                     ///< s since it last drove freely
    bool Creeps = false;                      ///< through people who cross without an end
    double LastChangeStateToPhysicsTime = 0;  ///< s of game time

    bool IsDetailed = true;  ///< with all that only who is near can tell

    // Before a crossing and on it:
    std::vector<const RoadPoint*> WayOver;  ///< from the stop line to the next street
    bool MayCross = false;                  ///< else it stops at the line
    bool IsKeptWaiting = false;             ///< there, by others who cross its way
    float FreeWay = Endless;                ///< m before its bumper that it may use
    int NoRoomFor = -1;                     ///< id of the car that stands behind the crossing, where it would have to

    // Where it drove last: whoever is pushed away from there can't simply drive on.
    Vec3 LastPosition;
    Quat LastRotation;

    int StepsToLook = 0;              ///< until it looks ahead again
    Bounds View;                      ///< around all boxes that it looks ahead with, seen from the car
    std::vector<int> WaitsFor;        ///< ids of the cars that it has stopped for; empty when there is something else
    std::vector<Ref<Object>> Passes;  ///< cars that it drives past although they are in its way
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
