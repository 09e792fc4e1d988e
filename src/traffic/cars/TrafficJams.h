#pragma once

#include "traffic/cars/TrafficCar.h"

namespace Vontra::Zan::Mission::TrafficManager {

class TrafficDriving;

/// Cars that wait for each other, directly or round a corner, would wait for ever: the first of them drives on. So does
/// who has only come close to one that parks beside his way, or that lets him over the crossing.
class TrafficJams {
public:
    using Cars = std::vector<std::shared_ptr<Vehicle::VehicleContainer>>;

    TrafficJams(const Cars& cars, const TrafficDriving& driving) : cars(cars), driving(driving) {}

    /// For one that stands behind others: whom of them it may pass from now on.
    void LetPass(TrafficCar& car) const;

private:
    const TrafficCar* Find(int id) const;
    bool ParksBeside(const TrafficCar& other, const TrafficCar& car) const;
    bool IsFirstOfRound(const TrafficCar& other, const TrafficCar& car) const;
    bool LeadsBack(const TrafficCar& car, const TrafficCar& start, std::vector<const TrafficCar*>& round) const;
    const TrafficCar* FirstOf(const std::vector<const TrafficCar*>& round) const;

    const Cars& cars;
    const TrafficDriving& driving;
};

}  // namespace Vontra::Zan::Mission::TrafficManager
