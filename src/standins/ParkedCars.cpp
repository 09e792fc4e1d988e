/*
 * Turns a configured list of cars into vehicles as ground appears under each, then keeps them
 * standing. Creation goes through the base class, which gets its presenter template and
 * per-vehicle behaviour from the overrides here.
 */
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "traffic/cars/TrafficCarOwner.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::StandIns {

/// Nobody drives along the roads yet: cars stand where this and he put them.
class ParkedCars final : public TrafficCarOwner {
    COMPONENT()

    struct Car {
        std::string FIELD(name, "", "Vehicle");
        Vec3 FIELD(place, {}, "m");
        float FIELD(heading, 0, "degrees");
    };
    std::vector<Car> FIELD(cars);
    Template FIELD(presenter);

    /// As soon as there is ground below them.
    void OnFrame() override {
        // An entry leaves the list in the pass that creates its car, so no entry is created twice;
        // the others are tried again next frame.
        std::erase_if(cars, [&](const Car& car) {
            const Queries& physics = GetWorld().Get<Physics>();
            // Starts 1 m above the place and reaches 3 m down: for a height of 10 it finds ground
            // between 11 and 8.
            const bool hasGround = physics.Raycast({car.place + Vec3::Up(), -Vec3::Up()}, 3).has_value();
            if (hasGround) Create(car.name, car.place, Quat::Euler(0, car.heading, 0));
            return hasGround;
        });
    }
    Template PresenterOf(const VehicleStatus& status) const override {
        // Status info that isn't a CarInfo gets an empty template.
        return dynamic_cast<const CarInfo*>(status.Info) ? presenter : Template();
    }
    void ProcessVehicle(VehicleContainer& vehicle) override {
        // Casting to a reference throws std::bad_cast if the presenter isn't a car's.
        dynamic_cast<ICarPresenter&>(*vehicle.Presenter)
            .GetCarVehicle()
            .UpdateProcessFake(0, 0, InfoOf(*vehicle.Status).Compression, Time::Step);
    }
    bool IsMoving(const VehicleContainer&) const override { return false; }
    float SpeedOf(const VehicleContainer&) const override { return 0; }
    void BecomePhysical(VehicleContainer&) override {}

    const RoadPoint* GetRandomRoadPointInactiveSector() override { return nullptr; }
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>&) const override {}
};

}  // namespace Vontra::StandIns
