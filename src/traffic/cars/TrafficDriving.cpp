#include "traffic/cars/TrafficDriving.h"

#include <algorithm>
#include <array>

#include "core/chance/Pick.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "traffic/cars/CarFeelers.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehiclePart.h"

namespace Vontra::Zan::Mission::TrafficManager {

namespace {

constexpr float RandomLaneChange = 0.2f;
constexpr float MinCarVelocityToBoostSteering = 3;  // m/s
constexpr float AngleToReduceMaxSpeed = 20;         // degrees
constexpr float MaxSteeringReduction = 0.25f;
constexpr float SteeringSpeedReductionDivisor = 660;     // degrees
constexpr float PickUpRate = 4;                          // m/s², from a stand to the least speed
constexpr float Creeping = 1.5f;                         // m/s, through a crowd
constexpr float Patience = 2;                            // s
constexpr float StopWay = 1.2f;                          // m, of the 2.2 m that they see right before them
constexpr float StopsWithin = 2.2f, SlowsWithin = 7.5f;  // m before a line
constexpr float Eases = 10;                              // m/s², towards a bend

const CarInfo& InfoOf(const TrafficCar& car) { return static_cast<const CarInfo&>(*car.Status->Info); }
ICarPresenter& ShownBy(const TrafficCar& car) { return dynamic_cast<ICarPresenter&>(*car.Presenter); }

std::array<Object*, 4> SensorsOf(const ISimpleCarPresenter& presenter) {
    return {&presenter.GetFullStopForwardSensor(), &presenter.GetFullStopRightSensor(),
            &presenter.GetFullStopLeftSensor(), &presenter.GetDecelerationForwardSensor()};
}

/// m, that it needs to slow down beyond those that it always sees.
float LongerBrakingWay(const TrafficCar& car) {
    return Max(0, car.Speed * car.Speed / (2 * InfoOf(car).DecelerationRate) - (SlowsWithin - StopsWithin));
}

}  // namespace

void TrafficDriving::SetupSensors(TrafficCar& car) {
    const auto* const presenter = dynamic_cast<ISimpleCarPresenter*>(car.Presenter.Get());
    if (!presenter) return;
    const auto feelers = FeelersOf(InfoOf(car));
    const auto sensors = SensorsOf(*presenter);
    car.View = {feelers[0].offset, feelers[0].half};
    for (size_t i = 0; i < feelers.size(); ++i) {
        sensors[i]->Pose().SetLocalPosition(feelers[i].offset);
        car.View = car.View.Including({feelers[i].offset, feelers[i].half});
    }
}

const RoadPoint* TrafficDriving::GetNextPoint(const RoadPoint& point, const IRoadManager& roads, Random& random) {
    const std::vector<int>& links = point.LinkedPointIndexes;
    if (links.empty()) return nullptr;
    const bool keepsLane = links.size() == 1 || (!point.Parking && random.Share() > RandomLaneChange);
    return &roads.GetRoadPoint(keepsLane ? links.front() : *RandomElement(links, random), RoadMapType::CAR);
}

const RoadPoint& TrafficDriving::NearestOnWay(const RoadPoint& from, Vec3 place) const {
    const RoadPoint* nearest = &from;
    while (!nearest->LinkedPointIndexes.empty()) {
        const RoadPoint& next = roadManager->GetRoadPoint(nearest->LinkedPointIndexes.front(), RoadMapType::CAR);
        if (Distance(next.Point, place) >= Distance(nearest->Point, place)) break;
        nearest = &next;
    }
    return *nearest;
}

Queries::Filter TrafficDriving::Ahead(const TrafficCar& car) const {
    LayerMask stops = checkCollisionLayer;
    if (car.HeldUpTime > Patience) stops = stops & ~walkers;
    if (car.MayCross) stops = stops & ~redLights;
    return Queries::Filter(stops, Triggers::Ignored).Except(car.Presenter->GetRootGameObject());
}

bool TrafficDriving::Meets(const TrafficCar& car, const Object& sensor, Vec3 half) const {
    const Transform& pose = sensor.Pose();
    const Box box{pose.Position(), half, pose.Rotation()};
    const Queries::Filter filter = Ahead(car);
    if (car.Passes.empty()) return queries->TouchesAny(box, filter);
    return std::ranges::any_of(queries->Overlap(box, filter), [&](Collider* met) {
        return std::ranges::none_of(car.Passes, [&](const auto& each) { return each.Is(&met->Owner().Root()); });
    });
}

/// Whoever drives fast looks farther, along his lane.
bool TrafficDriving::MeetsFarAhead(const TrafficCar& car) const {
    const float way = LongerBrakingWay(car);
    if (way == 0) return false;
    constexpr float HalfWidth = 0.6f, HalfHeight = 0.3f;  // m
    const auto [offset, half] = FeelersOf(InfoOf(car))[3];
    const Transform& root = car.Presenter->GetRootGameObject().Pose();
    const Vec3 middle = offset + Vec3::Forward() * (half.z + way / 2);
    return queries->TouchesAny(Box{root.ToWorld().Point(middle), {HalfWidth, HalfHeight, way / 2}, root.Rotation()},
                               Ahead(car));
}

TrafficDriving::Sight TrafficDriving::LookAhead(TrafficCar& car) const {
    const Transform& root = car.Presenter->GetRootGameObject().Pose();
    const Box view{root.ToWorld().Point(car.View.center), car.View.half, root.Rotation()};
    const Queries::Filter all =
        Queries::Filter(checkCollisionLayer, Triggers::Ignored).Except(car.Presenter->GetRootGameObject());
    const bool mustWait = car.FreeWay < StopsWithin;
    const bool mustSlow = car.FreeWay < SlowsWithin + LongerBrakingWay(car) || MeetsFarAhead(car);
    if (!queries->TouchesAny(view, all)) {  // the usual case
        car.Passes.clear();
        return {mustWait, mustSlow};
    }
    if (!car.Passes.empty()) {
        const auto inView = queries->Overlap(view, all);
        std::erase_if(car.Passes, [&](const Ref<Object>& each) {
            return std::ranges::none_of(inView, [&](Collider* met) { return each.Is(&met->Owner().Root()); });
        });
    }
    const auto feelers = FeelersOf(InfoOf(car));
    const auto sensors = SensorsOf(dynamic_cast<ISimpleCarPresenter&>(*car.Presenter));
    for (size_t i = 0; i < 3; ++i) {
        if (Meets(car, *sensors[i], feelers[i].half)) return {true, true};
    }
    if (mustWait) return {true, true};
    if (const Sight sight = LookAtWalkers(car); sight.mustCreep) return sight;
    return {false, mustSlow || Meets(car, *sensors[3], feelers[3].half)};
}

TrafficDriving::Sight TrafficDriving::LookAtWalkers(const TrafficCar& car) const {
    if (car.HeldUpTime <= Patience) return {};
    constexpr float Reach = 0.4f;  // m, half of what it keeps free before its bumper
    const Queries::Filter people(walkers, Triggers::Ignored);
    const auto [offset, half] = FeelersOf(InfoOf(car))[0];
    const Transform& root = car.Presenter->GetRootGameObject().Pose();
    const Vec3 bumper = offset - Vec3::Forward() * (half.z - Reach);
    const Box ahead{root.ToWorld().Point(offset), half, root.Rotation()};
    if (!queries->TouchesAny(ahead, people)) return {};
    constexpr float Insists = 12;  // s: whoever still stands there is gently pushed aside, unless it is the player
    const Box atBumper{root.ToWorld().Point(bumper), {half.x, half.y, Reach}, root.Rotation()};
    const bool mustStop = std::ranges::any_of(queries->Overlap(atBumper, people), [&](const Collider* met) {
        const auto* const who = FindComponent<IWithID>(met->Owner().Root());
        return car.HeldUpTime < Insists || (who && who->ID() == playerManager->GetPlayerID());
    });
    return {mustStop, true, true};
}

void TrafficDriving::NoteWhoStops(TrafficCar& car) const {
    car.WaitsFor.clear();
    const auto feelers = FeelersOf(InfoOf(car));
    const auto sensors = SensorsOf(dynamic_cast<ISimpleCarPresenter&>(*car.Presenter));
    for (size_t i = 0; i < 3; ++i) {
        const Transform& pose = sensors[i]->Pose();
        const Box box{pose.Position(), feelers[i].half, pose.Rotation()};
        for (const Collider* met : queries->Overlap(box, Ahead(car))) {
            Object& root = met->Owner().Root();
            if (std::ranges::any_of(car.Passes, [&](const auto& each) { return each.Is(&root); })) continue;
            const auto* const other = FindComponent<IVehiclePresenter>(root);
            if (!other) return car.WaitsFor.clear();
            if (std::ranges::find(car.WaitsFor, other->ID()) == car.WaitsFor.end()) car.WaitsFor.push_back(other->ID());
        }
    }
}

bool TrafficDriving::MoveSimpleCar(TrafficCar& car, bool needUpdateFakePhysics) {
    if (car.Speed > Creeping) car.HeldUpTime = 0;
    constexpr int FarInterval = 3;  // steps: then it has come 0.6 m farther
    const bool looks = car.IsDetailed || !car.Accelerate || car.StepsToLook-- <= 0;
    if (looks) car.StepsToLook = FarInterval - 1;
    const Sight sight = looks ? LookAhead(car) : Sight();
    if (sight.mustStop) {
        car.StopWaitingTime = 0;
        car.StepsToLook = 0;
        car.StopRate = Max(car.Speed * car.Speed / (2 * StopWay), PickUpRate);
        NoteWhoStops(car);
        const bool isBeforeLine = !car.WayOver.empty() && car.NextNode == car.WayOver.front();
        if (isBeforeLine) car.MayCross = false;  // others may go first
        Halt(car, needUpdateFakePhysics);
        return false;
    }
    car.WaitsFor.clear();
    const CarInfo& info = InfoOf(car);
    const Vec3 goal = car.NextNode->Point;
    const Transform& root = car.Presenter->GetRootGameObject().Pose();
    const Vec3 seen = needUpdateFakePhysics ? root.PointToLocal(goal).Normalized() : Vec3();

    // It turns about its rear axle.
    const Vec3 rear = root.Position() - root.Forward() * info.RearOffset;
    const Quat wanted = Quat::Look(goal - rear);
    const float boost = car.Speed > MinCarVelocityToBoostSteering ? 1 + 1 / car.Speed : 1;
    const Quat turned =
        Slerp(root.Rotation(), wanted, Clamp01(car.Speed / car.VelocityMax * info.RotationSpeed * Time::Step * boost));
    car.Accelerate = !sight.mustSlow;
    if (looks) car.Creeps = sight.mustCreep;
    ChooseSpeed(car, Angle(wanted, turned));
    MoveTo(car, rear + turned * Vec3::Forward() * (info.RearOffset + car.Speed * Time::Step), turned);

    if (needUpdateFakePhysics) {
        ShownBy(car).GetCarVehicle().UpdateProcessFake(car.Speed, seen.x, info.Compression, Time::Step);
    }
    if (Distance(car.LastPosition, goal) < info.CheckPointDetectionRadius) car.NextNode = PointAfter(car);
    return true;
}

const RoadPoint* TrafficDriving::PointAfter(const TrafficCar& car) {
    const auto at = std::ranges::find(car.WayOver, car.NextNode);
    if (at != car.WayOver.end() && std::next(at) != car.WayOver.end()) return *std::next(at);
    const RoadPoint* const next = GetNextPoint(*car.NextNode);
    if (!next) return nullptr;
    const RoadPoint& main = roadManager->GetRoadPoint(car.NextNode->LinkedPointIndexes.front(), RoadMapType::CAR);
    return next == &main || IsFreeBeside(car, *next) ? next : &main;
}

/// Nobody drives there whom it would cut off.
bool TrafficDriving::IsFreeBeside(const TrafficCar& car, const RoadPoint& lane) const {
    constexpr float Ahead = 2, Reach = 10;  // m
    const float aside = Dot(lane.Point - car.LastPosition, car.LastRotation * Vec3::Right());
    const Box there{
        car.LastPosition + car.LastRotation * Vec3(aside, 0.8f, Ahead), {0.8f, 0.4f, Reach}, car.LastRotation};
    return !queries->TouchesAny(there, Queries::Filter(checkCollisionLayer & ~walkers & ~redLights, Triggers::Ignored)
                                           .Except(car.Presenter->GetRootGameObject()));
}

void TrafficDriving::ChooseSpeed(TrafficCar& car, float angle) {
    const CarInfo& info = InfoOf(car);
    float most = Min(car.VelocityMax, car.NextNode->SpeedLimit);
    if (angle > AngleToReduceMaxSpeed) {
        most *= Clamp((360 - angle) / SteeringSpeedReductionDivisor, MaxSteeringReduction, 1.0f);
    }
    car.Velocity += (car.Accelerate ? info.AccelerationRate : -info.DecelerationRate) * Time::Step;
    car.Velocity = Clamp(car.Velocity, info.VelocityTrafficMin, Max(most, info.VelocityTrafficMin));
    const float wanted = car.Creeps ? Creeping : car.Velocity;
    car.Speed = Clamp(wanted, car.Speed - Eases * Time::Step, car.Speed + PickUpRate * Time::Step);
}

/// With this step: whoever stands there is pushed as hard as the car is fast.
void TrafficDriving::MoveTo(TrafficCar& car, Vec3 position, Quat rotation) {
    FindComponent<Body>(car.Presenter->GetRootGameObject())->MoveTo(position, rotation);
    car.LastPosition = position;
    car.LastRotation = rotation;
}

void TrafficDriving::Halt(TrafficCar& car, bool needUpdateFakePhysics) {
    car.Velocity = 0;
    if (car.Speed > 0) {
        const Transform& root = car.Presenter->GetRootGameObject().Pose();
        car.Speed = Max(car.Speed - car.StopRate * Time::Step, 0);
        MoveTo(car, root.Position() + root.Forward() * (car.Speed * Time::Step), root.Rotation());
    }
    if (!needUpdateFakePhysics) return;
    ShownBy(car).GetCarVehicle().UpdateProcessFake(car.Speed, 0, InfoOf(car).Compression, Time::Step);
}

}  // namespace Vontra::Zan::Mission::TrafficManager
