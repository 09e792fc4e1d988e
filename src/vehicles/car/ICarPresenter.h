#pragma once

#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::UniversalDialing::TriggerEnter {
class ITriggerEnter;
}
namespace Vontra {
using Zan::Mission::UniversalDialing::TriggerEnter::ITriggerEnter;
}

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
struct CarInfo;
class VehiclePart;
class VehicleSensor;
class PedestrianSensor;

class ICarPresenter : public virtual IVehiclePresenter {
public:
    virtual CarVehicleParent& GetCarVehicle() const = 0;
    virtual VehiclePart& GetBackLights() const = 0;
    /// From where drivers measure how far the next point of their way is.
    virtual Object& GetWayPointSensorTransform() const = 0;
};

class IPhysicsCarPresenter : public virtual ICarPresenter, public virtual IPhysicsVehiclePresenter {};

/// Driven by its wheels: the player's car and the smart ones.
class IComplexCarPresenter : public virtual IPhysicsCarPresenter {
public:
    virtual VehicleSensor& GetFrontSensor() const = 0;
    virtual VehicleSensor& GetLeftSensor() const = 0;
    virtual VehicleSensor& GetLeftSideSensor() const = 0;
    virtual VehicleSensor& GetRightSensor() const = 0;
    virtual VehicleSensor& GetRightSideSensor() const = 0;
    virtual PedestrianSensor& GetPedestrianSensor() const = 0;
    virtual void ActivatePedestrianSensor(ITriggerEnter& triggerReceiver, const CarInfo& carInfo) = 0;
    virtual void DeactivatePedestrianSensor() = 0;
};

/// Pushed about, but not driven.
class IDummyPhysicsCarPresenter : public virtual IPhysicsCarPresenter {};

/// Moved along its way by road traffic, without physics.
class ISimpleCarPresenter : public virtual ICarPresenter {
public:
    virtual Object& GetFullStopForwardSensor() const = 0;
    virtual Object& GetFullStopLeftSensor() const = 0;
    virtual Object& GetFullStopRightSensor() const = 0;
    virtual Object& GetDecelerationForwardSensor() const = 0;
    /// Whether the player is near enough to think of getting in.
    virtual void SetInReach(bool value) = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
