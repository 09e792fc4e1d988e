#pragma once

#include "vehicles/vehicle/VehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A vehicle on its way down to who has ordered it.
class DeliveryVehiclePresenter final : public VehiclePresenter, public virtual IPhysicsVehiclePresenter {
    COMPONENT()
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override {
        VehiclePresenter::Setup(model, vehiclePalette, mass, id);
        VehicleModelInstance->ShowBody(false);
    }
    Body& GetRigidBody() const override { return *PresenterBody; }
};

}  // namespace Vontra::Zan::Mission::Vehicle
