#pragma once

#include "vehicles/car/CarPresenter.h"
#include "vehicles/vehicle/PedestrianSensor.h"
#include "vehicles/vehicle/VehicleSensor.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Driven by its wheels.
class ComplexCarPresenter : public PhysicsCarPresenter, public virtual IComplexCarPresenter {
    COMPONENT()
public:
    void DeInit() override;
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;

    VehicleSensor& GetFrontSensor() const override { return *frontSensor; }
    VehicleSensor& GetLeftSensor() const override { return *leftSensor; }
    VehicleSensor& GetLeftSideSensor() const override { return *leftSideSensor; }
    VehicleSensor& GetRightSensor() const override { return *rightSensor; }
    VehicleSensor& GetRightSideSensor() const override { return *rightSideSensor; }
    PedestrianSensor& GetPedestrianSensor() const override { return *pedestrianSensor; }
    void ActivatePedestrianSensor(ITriggerEnter& triggerReceiver, const CarInfo& carInfo) override;
    void DeactivatePedestrianSensor() override;

private:
    bool IsDriven() const override { return true; }

    Ref<VehicleSensor> PART(frontSensor);
    Ref<VehicleSensor> PART(leftSensor);
    Ref<VehicleSensor> PART(leftSideSensor);
    Ref<VehicleSensor> PART(rightSensor);
    Ref<VehicleSensor> PART(rightSideSensor);
    Ref<PedestrianSensor> PART(pedestrianSensor);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
