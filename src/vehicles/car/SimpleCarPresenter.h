#pragma once

#include "vehicles/car/CarPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Moved along its way by road traffic, without physics.
class SimpleCarPresenter final : public CarPresenter, public virtual ISimpleCarPresenter {
    COMPONENT()
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass, int id) override {
        CarPresenter::Setup(model, vehiclePalette, mass, id);
        SetInReach(true);  // the car before it may have gone far away
    }
    Object& GetFullStopForwardSensor() const override { return *fullStopForwardSensor; }
    Object& GetFullStopLeftSensor() const override { return *fullStopLeftSensor; }
    Object& GetFullStopRightSensor() const override { return *fullStopRightSensor; }
    Object& GetDecelerationForwardSensor() const override { return *decelerationForwardSensor; }
    void SetInReach(bool value) override { source->SetActive(value); }

private:
    Ref<Object> PART(source);
    Ref<Object> PART(fullStopForwardSensor);
    Ref<Object> PART(fullStopLeftSensor);
    Ref<Object> PART(fullStopRightSensor);
    Ref<Object> PART(decelerationForwardSensor);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
