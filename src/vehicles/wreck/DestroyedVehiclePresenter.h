#pragma once

#include "vehicles/vehicle/IDestroyedVehiclePresenter.h"
#include "vehicles/vehicle/VehiclePresenter.h"
#include "vehicles/wreck/DestroyedVehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class DestroyedVehiclePresenter final : public VehiclePresenter, public virtual IDestroyedVehiclePresenter {
    COMPONENT()
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override {
        VehiclePresenter::Setup(model, vehiclePalette, mass, id);
        ModelHelperAs<DestroyedVehicleModelHelper>().ResetDetachParts();
    }
    void DetachVehicleParts() override { ModelHelperAs<DestroyedVehicleModelHelper>().DetachParts(); }
    Body& GetRigidBody() const override { return *PresenterBody; }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
