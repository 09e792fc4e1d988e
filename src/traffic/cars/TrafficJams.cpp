#include "traffic/cars/TrafficJams.h"

#include <algorithm>
#include <cmath>

#include "traffic/cars/TrafficDriving.h"
#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Mission::TrafficManager {

namespace {

Vec3 SizeOf(const TrafficCar& car) { return static_cast<const CarInfo&>(*car.Status->Info).vehicleDimensions; }

/// It waits at its stop line, and the car comes from elsewhere.
bool LetsOver(const TrafficCar& other, const TrafficCar& car) {
    if (!other.NextNode) return false;
    const bool waits = other.NextNode->StopLine && !other.MayCross && other.FreeWay < TrafficCar::Endless;
    constexpr float SameWay = 0.7f;
    return waits && Dot(car.LastRotation * Vec3::Forward(), other.LastRotation * Vec3::Forward()) < SameWay;
}

}  // namespace

void TrafficJams::LetPass(TrafficCar& car) const {
    for (const int id : car.WaitsFor) {
        const TrafficCar* const other = Find(id);
        if (!other || (!ParksBeside(*other, car) && !LetsOver(*other, car) && !IsFirstOfRound(*other, car))) continue;
        car.Passes.emplace_back(&other->Presenter->GetRootGameObject());
        car.StopWaitingTime = TrafficCar::LongAgo;
    }
}

const TrafficCar* TrafficJams::Find(int id) const {
    const auto found = std::ranges::find(cars, id, [](const auto& each) { return each->Status->VehicleID; });
    return found == cars.end() ? nullptr : static_cast<const TrafficCar*>(found->get());
}

bool TrafficJams::ParksBeside(const TrafficCar& other, const TrafficCar& car) const {
    if (!other.Parking) return false;
    const Vec3 position = other.Presenter->GetPosition();
    const RoadPoint& lane = driving.NearestOnWay(*car.NextNode, position);
    const Vec3 right = lane.Rotation * Vec3::Right(), size = SizeOf(other);
    const Quat rotation = other.Presenter->GetRotation();
    const float reach = std::fabs(Dot(rotation * Vec3::Right(), right)) * size.x +
                        std::fabs(Dot(rotation * Vec3::Forward(), right)) * size.z;  // it may stand across
    return std::fabs(Dot(position - lane.Point, right)) > (SizeOf(car).x + reach) / 2;
}

bool TrafficJams::IsFirstOfRound(const TrafficCar& other, const TrafficCar& car) const {
    std::vector<const TrafficCar*> round{&car};
    return LeadsBack(other, car, round) && FirstOf(round) == &car;
}

bool TrafficJams::LeadsBack(const TrafficCar& car, const TrafficCar& start,
                            std::vector<const TrafficCar*>& round) const {
    if (&car == &start) return true;
    if (std::ranges::find(round, &car) != round.end()) return false;
    round.push_back(&car);
    for (const int id : car.WaitsFor) {
        const TrafficCar* const next = Find(id);
        if (next && LeadsBack(*next, start, round)) return true;
    }
    round.pop_back();
    return false;
}

const TrafficCar* TrafficJams::FirstOf(const std::vector<const TrafficCar*>& round) const {
    const auto isOfRound = [&](const auto& each) { return std::ranges::find(round, each.get()) != round.end(); };
    const auto first = std::ranges::find_if(cars, isOfRound);
    return first == cars.end() ? nullptr : static_cast<const TrafficCar*>(first->get());
}

}  // namespace Vontra::Zan::Mission::TrafficManager
