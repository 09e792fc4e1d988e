#include "traffic/cars/TrafficCrossings.h"

#include <algorithm>
#include <span>

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "traffic/cars/TrafficDriving.h"
#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Mission::TrafficManager {

namespace {

constexpr float Decides = 8, DecidesOnMainRoad = 20;  // m before the line
constexpr float Brakes = 6;                           // m/s², when the light changes
constexpr float Patience = 4;                         // s, after which the others let a driver through
constexpr float LongPatience = 25;                    // s, after which those who drive straight on let him through, too
constexpr float Between = 0.4f, Behind = 1.5f;        // m that are left free beside and behind a car
constexpr float Flows = 5;                            // m/s

const CarInfo& InfoOf(const TrafficCar& car) { return static_cast<const CarInfo&>(*car.Status->Info); }
float LengthOf(const TrafficCar& car) { return InfoOf(car).vehicleDimensions.z; }

/// The ground between a place and the end of a way, a point each metre or so.
std::vector<Vec3> TraceOf(Vec3 from, std::span<const RoadPoint* const> way) {
    constexpr float Interval = 1.2f;  // m
    std::vector<Vec3> trace{from};
    for (const RoadPoint* const next : way) {
        const Vec3 start = trace.back(), way = next->Point - start;
        const int steps = std::max(1, RoundToInt(way.Length() / Interval));
        for (int i = 1; i <= steps; ++i)
            trace.push_back(start + way * (static_cast<float>(i) / static_cast<float>(steps)));
    }
    return trace;
}
/// What it still drives over.
std::vector<Vec3> TraceOf(const TrafficCar& car) {
    const Vec3 tail = car.LastPosition - car.LastRotation * Vec3::Forward() * (LengthOf(car) / 2);
    return TraceOf(tail, {std::ranges::find(car.WayOver, car.NextNode), car.WayOver.end()});
}

bool DrivesStraightOn(const TrafficCar& car) {
    constexpr float Bend = 30;  // degrees
    const Vec3 in = car.WayOver.front()->Rotation * Vec3::Forward(),
               out = car.WayOver.back()->Rotation * Vec3::Forward();
    return Angle(in, out) < Bend;
}

bool CutEachOther(const TrafficCar& one, const TrafficCar& other, const std::vector<Vec3>& otherTrace) {
    const float width = (InfoOf(one).vehicleDimensions.x + InfoOf(other).vehicleDimensions.x) / 2 + Between;
    const std::vector<Vec3> trace = TraceOf(one);
    return std::ranges::any_of(trace, [&](Vec3 at) {
        return std::ranges::any_of(otherTrace, [&](Vec3 there) { return Distance(at, there) < width; });
    });
}

}  // namespace

void TrafficCrossings::Approach(TrafficCar& car, const Cars& cars, Random& random) const {
    car.FreeWay = TrafficCar::Endless;
    const auto at = std::ranges::find(car.WayOver, car.NextNode);
    if (at == car.WayOver.end()) {
        car.WayOver.clear();
        car.MayCross = false;
    } else if (at != car.WayOver.begin()) {
        car.MayCross = true;
        car.FreeWay = GapBefore(car, cars);
        return;
    }
    if (!car.NextNode->StopLine) return;
    const Vec3 way = car.NextNode->Point - car.LastPosition;
    const float left = Dot(way, car.LastRotation * Vec3::Forward()) - LengthOf(car) / 2;
    if (left > (car.NextNode->HasRightOfWay ? DecidesOnMainRoad : Decides) || !IsFirstInLane(car, cars)) return;
    if (car.WayOver.empty()) ChooseWay(car, random);
    const bool canStop = car.Speed * car.Speed < 2 * Brakes * left;
    car.IsKeptWaiting = false;
    if (IsRed(*car.NextNode)) {
        car.MayCross = car.MayCross && !canStop;
    } else if (!car.MayCross) {
        car.IsKeptWaiting = IsKeptWaiting(car, cars);
        car.MayCross = !car.IsKeptWaiting && HasRoomBehind(car, cars);
        if (!car.MayCross && !car.IsKeptWaiting) car.WayOver.clear();  // perhaps another street is free
    }
    if (!car.MayCross) car.FreeWay = Max(left, 0);
}

/// In a bend the one before it isn't straight ahead.
float TrafficCrossings::GapBefore(const TrafficCar& car, const Cars& cars) {
    const RoadPoint* const exit = car.WayOver.back();
    float gap = TrafficCar::Endless;
    for (const auto& each : cars) {
        const auto& other = static_cast<const TrafficCar&>(*each);
        const bool isBefore = other.MayCross && other.WayOver.back() == exit &&
                              Distance(other.LastPosition, exit->Point) < Distance(car.LastPosition, exit->Point);
        if (!isBefore) continue;
        gap = Min(gap, Distance(other.LastPosition, car.LastPosition) - (LengthOf(car) + LengthOf(other)) / 2);
    }
    return gap;
}

bool TrafficCrossings::IsFirstInLane(const TrafficCar& car, const Cars& cars) {
    const Vec3 line = car.NextNode->Point;
    return std::ranges::none_of(cars, [&](const auto& each) {
        const auto& other = static_cast<const TrafficCar&>(*each);
        return other.NextNode == car.NextNode && !other.Parking &&
               Distance(other.LastPosition, line) < Distance(car.LastPosition, line);
    });
}

void TrafficCrossings::ChooseWay(TrafficCar& car, Random& random) const {
    car.WayOver = {car.NextNode};
    do {
        const RoadPoint* const next = TrafficDriving::GetNextPoint(*car.WayOver.back(), *roadManager, random);
        if (!next) return;
        car.WayOver.push_back(next);
    } while (car.WayOver.back()->Crossing == car.NextNode->Crossing);
}

bool TrafficCrossings::IsRed(const RoadPoint& stopLine) const {
    return queries->TouchesAny(Sphere{stopLine.Point + Vec3::Up(), 0.3f}, {redLights, Triggers::Ignored});
}

bool TrafficCrossings::IsKeptWaiting(const TrafficCar& car, const Cars& cars) const {
    const bool isOnMainRoad = DrivesStraightOn(car), hasRightOfWay = car.WayOver.front()->HasRightOfWay;
    if (!isOnMainRoad && car.HeldUpTime < LongPatience && (!IsFreeBehindLine(car) || WouldHinder(car, cars)))
        return true;
    return std::ranges::any_of(cars, [&](const auto& each) {
        const auto& other = static_cast<const TrafficCar&>(*each);
        if (other.WayOver.empty() || other.WayOver[0] == car.WayOver[0] ||
            other.WayOver[0]->Crossing != car.WayOver[0]->Crossing)
            return false;
        const bool otherHasRight = other.WayOver[0]->HasRightOfWay;
        const bool mustLetPass = otherHasRight && !hasRightOfWay && car.HeldUpTime < LongPatience;
        const bool goesFirst = (hasRightOfWay && !otherHasRight) || (isOnMainRoad && !DrivesStraightOn(other));
        const float waits = goesFirst ? LongPatience : Patience;
        const bool isBefore = other.IsKeptWaiting && (mustLetPass || other.HeldUpTime > Max(waits, car.HeldUpTime));
        return (other.MayCross || isBefore) && CutEachOther(car, other, TraceOf(other));
    });
}

/// Somebody comes along the main road, too fast to be stopped by who turns there.
bool TrafficCrossings::WouldHinder(const TrafficCar& car, const Cars& cars) const {
    constexpr float Takes = 5;  // s, to get out of his way
    const int crossing = car.WayOver.front()->Crossing;
    return std::ranges::any_of(cars, [&](const auto& each) {
        const auto& other = static_cast<const TrafficCar&>(*each);
        if (other.Parking || other.Speed < Flows || !other.NextNode) return false;
        const RoadPoint* const line = NextLine(other, other.Speed * Takes);
        if (!line || !line->HasRightOfWay || line->Crossing != crossing || line == car.WayOver.front()) return false;
        std::vector<const RoadPoint*> way{line};
        while (way.back()->Crossing == crossing) way.push_back(&MainWayFrom(*way.back()));
        return CutEachOther(car, other, TraceOf(line->Point, way));
    });
}
/// The one that it comes to within `reach` metres, or null.
const RoadPoint* TrafficCrossings::NextLine(const TrafficCar& car, float reach) const {
    const RoadPoint* point = car.NextNode;
    float way = Distance(point->Point, car.LastPosition);
    while (!point->StopLine && way < reach && !point->LinkedPointIndexes.empty()) {
        const RoadPoint& next = MainWayFrom(*point);
        way += Distance(next.Point, point->Point);
        point = &next;
    }
    return point->StopLine && way < reach ? point : nullptr;
}
/// Else it would soon stand in the mouth of the street, until the people there have crossed.
bool TrafficCrossings::IsFreeBehindLine(const TrafficCar& car) const {
    constexpr Vec3 half(1.3f, 0.3f, 2.2f);  // m, of the zebra
    const RoadPoint& line = *car.WayOver.front();
    const Box zebra{line.Point + line.Rotation * Vec3(0, 0.8f, half.z), half, line.Rotation};
    return !queries->TouchesAny(
        zebra, Queries::Filter(stops & ~redLights, Triggers::Ignored).Except(car.Presenter->GetRootGameObject()));
}
const RoadPoint& TrafficCrossings::MainWayFrom(const RoadPoint& point) const {
    return roadManager->GetRoadPoint(point.LinkedPointIndexes.front(), RoadMapType::CAR);
}

/// For itself and for those who are on their way there.
bool TrafficCrossings::HasRoomBehind(TrafficCar& car, const Cars& cars) const {
    const RoadPoint& exit = *car.WayOver.back();
    float room = LengthOf(car) + Behind;
    for (const auto& each : cars) {
        const auto& other = static_cast<const TrafficCar&>(*each);
        if (other.MayCross && other.WayOver.back() == &exit) room += LengthOf(other) + Behind;
    }
    const Vec3 middle = exit.Point + exit.Rotation * Vec3(0, 0.8f, room / 2);
    const auto there = queries->Overlap(Box{middle, {0.6f, 0.3f, room / 2}, exit.Rotation}, {stops, Triggers::Ignored});
    const auto stands = std::ranges::find_if(there, [&](Collider* met) {
        const Object& root = met->Owner().Root();
        const auto* const body = FindComponent<Body>(root);
        return FindComponent<IVehiclePresenter>(root) && &root != &car.Presenter->GetRootGameObject() &&
               (!body || body->Velocity().Length() < Flows);
    });
    car.NoRoomFor = stands == there.end() ? -1 : FindComponent<IVehiclePresenter>((*stands)->Owner().Root())->ID();
    return stands == there.end();
}

}  // namespace Vontra::Zan::Mission::TrafficManager
