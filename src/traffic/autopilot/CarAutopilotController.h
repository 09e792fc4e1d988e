#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "vehicles/car/ICarPresenter.h"

namespace Vontra::Zan::Mission::CarAutopilot {

/// Drives a car along its way points, round what it feels before and beside it, and over no edge. Once it has stood for
/// a while it goes back and forth until it is free.
class CarAutopilotController {
public:
    static constexpr float SpeedLimit = 60;  ///< m/s

    CarAutopilotController(IComplexCarPresenter& presenter, const CarInfo& info);

    /// Points that it would pass at once are left out.
    void SetWayPoints(const std::vector<Vec3>& points, float fastest = SpeedLimit);
    /// It stops.
    void StopMoveClearPath();
    /// One physics step, before the car's own.
    void FixedUpdateProcess();
    /// Someone else steers in the next step.
    void SkipNextStep() { isSkipping = true; }

    /// s that it has stood on its way.
    float TotalStackedTime() const { return totalStackedTime; }
    bool LastWaypointReached() const { return lastWaypointReached; }

private:
    enum class SidePriority { None, Left, Right };
    struct Feeler {
        Ref<VehicleSensor> sensor;
        bool isBlocked = false;
    };
    struct Wish {
        float throttle = 0, steer = 0;
    };

    void SetStartCenterAndSize(Vec3 carDimensions);
    void UpdateProgress();
    bool HasPassed() const;
    void Reach();
    void Feel();
    void ExpandSensors();
    void CountStanding(float velocity);
    float SpeedBeforeBend(float distance) const;
    Wish ProceedSensors(float shouldBeSpeed, float steer) const;
    void ProceedStack(Wish& wish);
    void StopBeforeDrop(Wish& wish);
    float FeelDrop(float way) const;
    void Drive(const Wish& wish);

    const Ref<IComplexCarPresenter> carPresenterInstance;
    Body& carRigidBody;
    const Object& sensorTransform;
    Feeler front, left, leftSide, right, rightSide;  // left and right are beside the front one
    size_t nextFeeler = 0;

    Vec3 wayStart;
    std::vector<Vec3> wayPoints;
    size_t currentWayPointIndex = 0;
    float cruiseVel;        // m/s
    float wayLimit = 0;     // m/s, on this way
    float passingSpeed;     // m/s, towards what lies beside or behind it
    const Vec3 size;        // m
    float speed = 0;        // m/s ahead
    float untilDrop = 0;    // m, where it went when it last felt for it
    float dropWay = 0;      // that was ahead: 1, or back: -1
    float untilExpand = 0;  // s
    SidePriority sidePriority = SidePriority::None;
    bool isStacked = false;                                             // it is getting itself free
    float stackTimer = 0, lazyDistanceTimer = 0, totalStackedTime = 0;  // s
    float stackSteerSign = 0;
    bool lastWaypointReached = false, isSkipping = false;
};

}  // namespace Vontra::Zan::Mission::CarAutopilot

namespace Vontra {
using namespace Zan::Mission::CarAutopilot;
}
