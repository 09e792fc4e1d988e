#include "traffic/autopilot/CarAutopilotController.h"

#include <cmath>
#include <limits>

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/VehicleMasks.h"
#include "vehicles/vehicle/VehiclePart.h"
#include "vehicles/vehicle/VehicleSensor.h"

namespace Vontra::Zan::Mission::CarAutopilot {

namespace {

constexpr float StackVelocity = 0.05f;  // m/s, below which it stands
constexpr float HardBraking = 7;        // m/s²

}  // namespace

CarAutopilotController::CarAutopilotController(IComplexCarPresenter& presenter, const CarInfo& info)
    : carPresenterInstance(&presenter),
      carRigidBody(presenter.GetRigidBody()),
      sensorTransform(presenter.GetWayPointSensorTransform()),
      front{&presenter.GetFrontSensor()},
      left{&presenter.GetLeftSensor()},
      leftSide{&presenter.GetLeftSideSensor()},
      right{&presenter.GetRightSensor()},
      rightSide{&presenter.GetRightSideSensor()},
      cruiseVel(Min(2 * info.VelocityTrafficMax, SpeedLimit)),
      passingSpeed(info.TurnRoundVelocity),
      size(info.vehicleDimensions) {
    SetStartCenterAndSize(info.vehicleDimensions);
}

/// Those to the front are flat until it moves.
void CarAutopilotController::SetStartCenterAndSize(Vec3 carDimensions) {
    constexpr float Flat = 0.01f;  // of its length
    const auto set = [&](const Feeler& feeler, Vec3 center, Vec3 size) {
        feeler.sensor->SetStartCenterAndSize(center * carDimensions, size * carDimensions);
    };
    set(front, {0, 0.6f, 0.5f}, {0.5f, 0.8f, Flat});
    set(right, {0.375f, 0.6f, 0.5f}, {0.25f, 0.8f, Flat});
    set(left, {-0.375f, 0.6f, 0.5f}, {0.25f, 0.8f, Flat});
    set(rightSide, {0.625f, 0.6f, 0.3333f}, {0.25f, 0.8f, 0.3333f});
    set(leftSide, {-0.625f, 0.6f, 0.3333f}, {0.25f, 0.8f, 0.3333f});
}

void CarAutopilotController::StopMoveClearPath() {
    wayPoints.clear();
    currentWayPointIndex = 0;
    lastWaypointReached = false;
    totalStackedTime = lazyDistanceTimer = 0;
}

void CarAutopilotController::SetWayPoints(const std::vector<Vec3>& points, float fastest) {
    constexpr float SqrSecondsTreshhold = 2;
    StopMoveClearPath();
    wayLimit = fastest;
    const float least = carRigidBody.Velocity().SquaredLength() * SqrSecondsTreshhold;
    wayStart = sensorTransform.Pose().Position();
    for (const Vec3 point : points) {
        if ((point - wayStart).SquaredLength() > least) wayPoints.push_back(point);
    }
    if (wayPoints.empty() && !points.empty()) wayPoints.push_back(points.back());
}

void CarAutopilotController::UpdateProgress() {
    constexpr float WayPointCheck = 3, LazyWayPointCheck = 10, FarthestMiss = 15;  // m
    constexpr float LazyWayPointCheckTime = 3;                                     // s
    if (currentWayPointIndex < wayPoints.size()) {
        const float distance = Distance(sensorTransform.Pose().Position(), wayPoints[currentWayPointIndex]);
        lazyDistanceTimer = distance < LazyWayPointCheck ? lazyDistanceTimer + Time::Step : 0;
        const bool isMissed = distance < FarthestMiss && HasPassed();
        if (distance < WayPointCheck || lazyDistanceTimer > LazyWayPointCheckTime || isMissed) Reach();
    }
    lastWaypointReached = currentWayPointIndex >= wayPoints.size();
}
/// Whoever had to swerve round something goes on, and doesn't turn back for the point that he has missed.
bool CarAutopilotController::HasPassed() const {
    if (currentWayPointIndex + 1 >= wayPoints.size()) return false;
    const Vec3 point = wayPoints[currentWayPointIndex];
    const Vec3 before = currentWayPointIndex > 0 ? wayPoints[currentWayPointIndex - 1] : wayStart;
    return Dot(sensorTransform.Pose().Position() - point, (point - before).Flat()) > 0;
}
void CarAutopilotController::Reach() {
    lazyDistanceTimer = 0;
    ++currentWayPointIndex;
}

void CarAutopilotController::FixedUpdateProcess() {
    if (!carPresenterInstance || std::exchange(isSkipping, false)) return;
    UpdateProgress();
    carPresenterInstance->GetCarVehicle().VehicleEnv = VehicleEnvironment::None;
    if (lastWaypointReached) return Drive({});
    Feel();
    const float velocity = carRigidBody.Velocity().Length();
    speed = Dot(carRigidBody.Velocity(), carRigidBody.Pose().Forward());
    CountStanding(velocity);
    ExpandSensors();

    const Vec3 way = sensorTransform.Pose().PointToLocal(wayPoints[currentWayPointIndex]);
    const float distance = way.Length() + 0.00001f;
    const float alignment = way.z / distance;
    float steer = way.x / distance;
    if (alignment < 0) steer = steer < 0 ? -1.0f : 1.0f;
    const float cruise = Min(Min(cruiseVel, wayLimit), SpeedBeforeBend(distance));
    const float shouldBeSpeed = passingSpeed + Clamp01((alignment - 0.5f) / 0.05f) * (cruise - passingSpeed);
    Wish wish = ProceedSensors(shouldBeSpeed, steer);
    if (isStacked) ProceedStack(wish);
    StopBeforeDrop(wish);
    Drive(wish);
    if (velocity > SpeedLimit) carRigidBody.SetVelocity(carRigidBody.Velocity() * (SpeedLimit / velocity));
}

/// Slow enough to get round the next corner.
float CarAutopilotController::SpeedBeforeBend(float distance) const {
    constexpr float Slowest = 5;  // m/s, where it turns by a right angle or more
    constexpr float Braking = 5;  // m/s²
    if (currentWayPointIndex + 1 >= wayPoints.size()) return SpeedLimit;
    const Vec3 corner = wayPoints[currentWayPointIndex], after = wayPoints[currentWayPointIndex + 1];
    const float turn = Angle((corner - sensorTransform.Pose().Position()).Flat(), (after - corner).Flat());
    const float through = Lerp(SpeedLimit, Slowest, std::sqrt(Clamp01(turn / 70)));
    return std::sqrt(through * through + 2 * Braking * distance);
}

/// With one feeler after the other: all of them take 0.1 s, in which nothing comes far.
void CarAutopilotController::Feel() {
    Feeler* const all[] = {&front, &left, &leftSide, &right, &rightSide};
    nextFeeler = (nextFeeler + 1) % std::size(all);
    all[nextFeeler]->isBlocked = all[nextFeeler]->sensor->IsBlocked();
    if (sidePriority == SidePriority::None) {
        sidePriority = left.isBlocked ? SidePriority::Right : right.isBlocked ? SidePriority::Left : SidePriority::None;
    } else if (!left.isBlocked && !right.isBlocked) {
        sidePriority = SidePriority::None;
    }
}

/// The faster it is, the farther it feels.
void CarAutopilotController::ExpandSensors() {
    constexpr float UpdateExpandSensorInterval = 0.1f;          // s
    constexpr float MinSensorExpand = 2, MaxSensorExpand = 20;  // m
    untilExpand -= Time::Step;
    if (untilExpand > 0) return;
    untilExpand = UpdateExpandSensorInterval;
    const float expand = Min(std::abs(speed) * 0.5f, MaxSensorExpand);
    front.sensor->SetZExpand(expand);
    left.sensor->SetZExpand(Max(1.5f * expand, MinSensorExpand));
    right.sensor->SetZExpand(Max(1.5f * expand, MinSensorExpand));
}

void CarAutopilotController::CountStanding(float velocity) {
    constexpr float StackTimeToAction = 3;  // s
    const bool stands = velocity < StackVelocity;
    totalStackedTime = stands ? totalStackedTime + Time::Step : 0;
    if (!stands || isStacked) return;
    stackTimer += Time::Step;
    isStacked = stackTimer > StackTimeToAction;
}

CarAutopilotController::Wish CarAutopilotController::ProceedSensors(float shouldBeSpeed, float steer) const {
    if (isStacked) return {0, steer};
    if (front.isBlocked) shouldBeSpeed = speed * 0.95f;
    const float leftTurn = Clamp(steer - 1, -1.0f, -0.5f), rightTurn = Clamp(steer + 1, 0.5f, 1.0f);
    const bool areSidesFree = !leftSide.isBlocked && !rightSide.isBlocked;
    if (left.isBlocked && right.isBlocked && areSidesFree) {
        steer = sidePriority == SidePriority::Left ? leftTurn : rightTurn;
    } else if (right.isBlocked && !leftSide.isBlocked) {
        steer = leftTurn;
    } else if (left.isBlocked && !rightSide.isBlocked) {
        steer = rightTurn;
    }
    if (rightSide.isBlocked) steer = Clamp(steer, -1.0f, 0.0f);
    if (leftSide.isBlocked) steer = Clamp(steer, 0.0f, 1.0f);
    return {Clamp(shouldBeSpeed - speed, -1.0f, 1.0f), Clamp(steer, -1.0f, 1.0f)};
}

/// Two seconds back with the wheels turned away from where it wanted to go, then one second ahead with the wheels
/// turned there.
void CarAutopilotController::ProceedStack(Wish& wish) {
    constexpr float OneWayTime = 1;  // s
    const float away = wish.steer >= 0 ? -1.0f : 1.0f;
    if (stackTimer > 0) {
        stackTimer -= Time::Step;
        if (stackSteerSign == 0) stackSteerSign = away;
    } else {
        isStacked = false;
        stackSteerSign = away;
    }
    const bool isAhead = stackTimer - std::trunc(stackTimer / 2) <= OneWayTime;
    wish = isAhead ? Wish{1, -stackSteerSign} : Wish{-1, stackSteerSign};
}

/// Wherever it wants to go: before a canal, a quay or a cliff it stands.
void CarAutopilotController::StopBeforeDrop(Wish& wish) {
    constexpr float Crawls = 0.5f;  // m/s
    const float way = (std::fabs(speed) > Crawls ? speed : wish.throttle) < 0 ? -1.0f : 1.0f;
    if (nextFeeler == 0 || way != dropWay) untilDrop = FeelDrop(way);
    dropWay = way;
    const float fastest = std::sqrt(2 * HardBraking * untilDrop);
    wish.throttle = way * Min(way * wish.throttle, Clamp(fastest - way * speed, -1.0f, 1.0f));
}

/// m that it can go on in the bend that it is in, until one side loses the ground; infinite if it can stop before that.
float CarAutopilotController::FeelDrop(float way) const {
    constexpr float Step = 2.5f, Highest = 1.8f, Deepest = 1.6f;  // m: ramps climb and fall less in a step
    constexpr float Slides = 1;                                   // m/s: then it doesn't go where it looks
    float free = std::numeric_limits<float>::infinity();
    const CarVehicleParent& wheels = carPresenterInstance->GetCarVehicle();
    if (wheels.groundedWheels == 0) return free;
    const Transform& car = carRigidBody.Pose();
    const Vec3 velocity = carRigidBody.Velocity().Flat();
    const Vec3 start = (velocity.Length() > Slides ? velocity : car.Forward().Flat() * way).Normalized();
    const Vec3 turn = carRigidBody.AngularVelocity() / Max(velocity.Length(), Step);  // radians/m
    const float needed = velocity.SquaredLength() / (2 * HardBraking) + Step;
    for (const float side : {-0.5f, 0.5f}) {
        Vec3 ahead = start;
        Vec3 place = car.Position() + Cross(Vec3::Up(), ahead) * (side * size.x) + ahead * (size.z / 2);
        for (float at = 0; at < Min(free, needed); at += Step) {
            place += ahead * Step;
            const Ray down{place + Vec3::Up() * Highest, -Vec3::Up()};
            const auto ground = wheels.CastRay(down, Highest + Deepest, VehicleMasks::wheelCast);
            if (!ground) free = at;
            if (ground && !ground->body) place.y = ground->point.y;  // another car's roof is no hill
            ahead = (ahead + Cross(turn, ahead) * Step).Flat().Normalized();
        }
    }
    return free;
}

void CarAutopilotController::Drive(const Wish& wish) {
    CarVehicleParent& wheels = carPresenterInstance->GetCarVehicle();
    const bool parks = lastWaypointReached || (wish.throttle >= 0) != (speed >= 0);
    wheels.SetAccel(wish.throttle, parks);
    carPresenterInstance->GetBackLights().SetActivePart(parks);
    wheels.SetSteer(wish.steer);
    wheels.SetRoll(wish.steer);
}

}  // namespace Vontra::Zan::Mission::CarAutopilot
