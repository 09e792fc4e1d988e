#pragma once

#include "vehicles/car/CarModelHelper.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarPresenter : public VehiclePresenter, public virtual ICarPresenter {
public:
    void DeInit() override;
    void Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    CarVehicleParent& GetCarVehicle() const override { return *CarVehicleModelInstance->Vehicle; }
    VehiclePart& GetBackLights() const override { return CarVehicleModelInstance->BackLights; }
    Object& GetWayPointSensorTransform() const override { return *CarVehicleModelInstance->WayPointDetector; }

protected:
    virtual void SetupVehicleParent() = 0;
    virtual void SetupModelColliders() = 0;

    Ref<CarModelHelper> CarVehicleModelInstance;
};

class PhysicsCarPresenter : public CarPresenter, public virtual IPhysicsCarPresenter {
public:
    void Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    Body& GetRigidBody() const override { return *PresenterBody; }

protected:
    void SetupGuns() override { VehicleModelInstance->SetupGuns(PresenterBody.Get()); }

    Ref<Body> FIELD(PresenterBody);
    float FIELD(maxDepenetrationVelocityForRigidBody, 0.2f, "m/s");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
