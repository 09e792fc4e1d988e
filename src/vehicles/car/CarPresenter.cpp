#include "vehicles/car/CarPresenter.h"

#include "vehicles/car/CarInfo.h"
#include "vehicles/car/ComplexCarPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

void CarPresenter::Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass, int newId) {
    DrivableVehiclePresenter::Setup(model, vehiclePalette, mass, newId);
    GetBackLights().SetActivePart(false);
}

void PhysicsCarPresenter::Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass, int newId) {
    PresenterBody->SetMaxDepenetrationSpeed(maxDepenetrationVelocityForRigidBody);
    CarPresenter::Setup(model, vehiclePalette, mass, newId);
}

void ComplexCarPresenter::Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass, int newId) {
    PhysicsCarPresenter::Setup(model, vehiclePalette, mass, newId);
    DeactivatePedestrianSensor();
}

void ComplexCarPresenter::DeInit() {
    PhysicsCarPresenter::DeInit();
    DeactivatePedestrianSensor();
}

void ComplexCarPresenter::ActivatePedestrianSensor(ITriggerEnter& triggerReceiver, const CarInfo& carInfo) {
    constexpr float Length = 10;  // m
    const Vec3 size = carInfo.vehicleDimensions;
    pedestrianSensor->TriggerEnterReceiver = &triggerReceiver;
    pedestrianSensor->SetActiveSensor(true);
    pedestrianSensor->SetExpand({size.x, size.y, Length});
    pedestrianSensor->SetCenter({0, carInfo.RearOffset, (size.z + Length) / 2});
}

void ComplexCarPresenter::DeactivatePedestrianSensor() {
    pedestrianSensor->TriggerEnterReceiver = {};
    pedestrianSensor->SetActiveSensor(false);
}

}  // namespace Vontra::Zan::Mission::Vehicle
