#pragma once

#include "vehicles/car/CarModelHelper.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/DrivableVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarPresenter : public DrivableVehiclePresenter<CarModelHelper>, public virtual ICarPresenter {
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    CarVehicleParent& GetCarVehicle() const override { return *DrivableModel->Vehicle; }
    VehiclePart& GetBackLights() const override { return DrivableModel->BackLights; }
    Object& GetWayPointSensorTransform() const override { return *DrivableModel->WayPointDetector; }
};

class PhysicsCarPresenter : public CarPresenter, public virtual IPhysicsCarPresenter {
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    Body& GetRigidBody() const override { return *PresenterBody; }

private:
    float FIELD(maxDepenetrationVelocityForRigidBody, 0.2f, "m/s");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
