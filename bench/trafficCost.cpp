// What cars cost in the streets of the city: those of the road traffic, those that drive by their own will, and a
// helicopter of the police; with one part of the city loaded, and with all of them: bench/run trafficCost
#include <cstdio>

#include "bench/CitySession.h"
#include "engine/objects/Search.h"
#include "tests/TestContext.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "traffic/smarthelicopters/ISmartHelicopterManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/roads/IRoadManager.h"

using namespace Vontra;

namespace {

/// Streets round a player who only stands there. Nobody walks, and only so many drive as are asked for.
class Streets {
public:
    explicit Streets(bool isWholeCity) : isWholeCity(isWholeCity) {
        city.Bean<IPlayerManager>().FreezeHp(true);
        city.StopWalkers();
    }

    struct Costs {  // microseconds a frame
        double empty, roadCar, parkedCar, hunters, anotherHunter, helicopter, all;
    };
    Costs Measure() {
        SetRoadCars(25);
        city.Stand(Place + Vec3(0, 0, 300));  // for whom comes from afar the streets are full, and cars park there
        city.Run(1);
        city.Stand(Place);
        city.SetParts(isWholeCity);
        const double full = city.FrameTime(Frames);
        SetRoadCars(0);
        const int driving = TakeAway(false);
        const double onlyParked = city.FrameTime(Frames);
        const int parked = TakeAway(true);
        const double empty = city.FrameTime(Frames);
        LetHunt(10);
        const double ten = city.FrameTime(Frames);
        LetHunt(20);
        const double twenty = city.FrameTime(Frames);
        TakeAway(true);
        helicopters.SpawnSmartHelicopter("Vehicle/Special/Helicopter_1", {"NPC/Police/Normal_1"},
                                         Place + Vec3(40, 0, 60), {});
        city.Run(1);
        const double helicopter = city.FrameTime(Frames);
        TakeAway(true);
        Costs costs{empty,          (full - onlyParked) / driving, (onlyParked - empty) / parked,
                    twenty - empty, (twenty - ten) / 10,           helicopter - empty};
        costs.all = 25 * costs.roadCar + 5 * costs.parkedCar + costs.hunters + costs.helicopter;
        return costs;
    }

private:
    static constexpr int Frames = 300;
    static constexpr Vec3 Place = CitySession::Centre;

    void SetRoadCars(int most) {
        ReadSettings(dynamic_cast<Component&>(traffic), ("{maxMovedCarCount: " + std::to_string(most) + "}").c_str());
    }
    /// Those that drive, or all; how many that were.
    int TakeAway(bool parkedToo) {
        int count = 0;
        for (Object* const root : AllRoots(city.world)) {
            const auto* const car = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            if (!car || (!parkedToo && traffic.GetNPCInVehicle(car->ID()).empty())) continue;
            for (IVehicleManager* const owner : std::initializer_list<IVehicleManager*>{&traffic, &smart, &helicopters})
                count += owner->RemoveVehicleControl(car->ID()) != nullptr;
        }
        return count;
    }
    /// So many hunters in the lanes round him, who have just found out where he is.
    void LetHunt(int count) {
        TakeAway(true);
        std::vector<const RoadPoint*> lanes;
        for (int i = 0; i < roads.GetCountRoadPoints(RoadMapType::CAR); ++i) {
            lanes.push_back(&roads.GetRoadPoint(i, RoadMapType::CAR));
        }
        std::erase_if(lanes,
                      [&](const RoadPoint* point) { return point->Parking || Distance(point->Point, Place) < 40; });
        std::ranges::sort(lanes, {}, [&](const RoadPoint* point) { return Distance(point->Point, Place); });
        for (int i = 0; i < count; ++i) {
            const RoadPoint& lane = *lanes.front();
            const int id = smart.SpawnSmartCar("Vehicle/CarMedium/1", {"NPC/Home/Lvl-1"}, lane.Point, lane.Rotation);
            smart.SetCarBehaviour(id, CarBehaviourType::QuestChaseCar);
            const Vec3 taken = lane.Point;
            std::erase_if(lanes, [&](const RoadPoint* point) { return Distance(point->Point, taken) < 12; });
        }
        city.Run(1);
    }

    const bool isWholeCity;
    CitySession city;
    const IRoadManager& roads = city.Bean<IRoadManager>();
    ITrafficManager& traffic = city.Bean<ITrafficManager>();
    ISmartCarManager& smart = city.Bean<ISmartCarManager>();
    ISmartHelicopterManager& helicopters = city.Bean<ISmartHelicopterManager>();
};

}  // namespace

int main() {
    Streets part(false), whole(true);
    std::vector<Streets::Costs> inPart, inWhole;
    for (int round = 0; round < 5; ++round) {  // in turn, since the machine may be busy
        inPart.push_back(part.Measure());
        inWhole.push_back(whole.Measure());
    }
    const auto tell = [&](const char* what, double Streets::Costs::*cost) {
        const auto middle = [&](const std::vector<Streets::Costs>& rounds) {
            std::vector<double> costs;
            for (const Streets::Costs& each : rounds) costs.push_back(each.*cost);
            return Middle(costs);
        };
        std::printf("%-28s %6.1f us, with the whole city loaded %6.1f\n", what, middle(inPart), middle(inWhole));
    };
    tell("a frame without cars", &Streets::Costs::empty);
    tell("a car of the road traffic", &Streets::Costs::roadCar);
    tell("one that parks", &Streets::Costs::parkedCar);
    tell("20 that hunt him", &Streets::Costs::hunters);
    tell("one more of them", &Streets::Costs::anotherHunter);
    tell("a helicopter", &Streets::Costs::helicopter);
    tell("25 + 5 + 20 + 1", &Streets::Costs::all);
}
