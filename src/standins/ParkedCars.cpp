#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/owner/VehicleOwner.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::StandIns {

/// Nobody drives yet but the player: cars stand where this and he put them.
class ParkedCars final : public VehicleOwner, public virtual ITrafficManager {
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
        std::erase_if(cars, [&](const Car& car) {
            const Queries& physics = GetWorld().Get<Physics>();
            const bool hasGround = physics.Raycast({car.place + Vec3::Up(), -Vec3::Up()}, 3).has_value();
            if (hasGround) Create(car.name, car.place, Quat::Euler(0, car.heading, 0));
            return hasGround;
        });
    }
    Template PresenterOf(const VehicleStatus& status) const override {
        return dynamic_cast<const CarInfo*>(status.Info) ? presenter : Template();
    }
    void ProcessVehicle(VehicleContainer& vehicle) override {
        const float compression = dynamic_cast<const CarInfo&>(*vehicle.Status->Info).Compression;
        dynamic_cast<ICarPresenter&>(*vehicle.Presenter)
            .GetCarVehicle()
            .UpdateProcessFake(0, 0, compression, Time::Step);
    }

    const RoadPoint* GetRandomRoadPointInactiveSector() override { return nullptr; }
    void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>&) const override {}
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override { positions.clear(); }
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int) const override { return false; }
    void UpdateStatusEffect(StatusEffectStuff&) override {}
    void RemoveStatusEffect(StatusEffectStuff&) override {}
};

}  // namespace Vontra::StandIns
