#pragma once

#include "vehicles/vehicle/VehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a vehicle with an engine. `Helper` is that of its models.
template <class Helper>
class DrivableVehiclePresenter : public VehiclePresenter {
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override {
        VehiclePresenter::Setup(model, vehiclePalette, mass, id);
        DrivableModel = &ModelHelperAs<Helper>();
        DrivableModel->ShowBody(IsDriven());
        DrivableModel->Vehicle->SetupVehicle(DrivenBody());
    }
    void DeInit() override {
        if (DrivableModel) DrivableModel->Vehicle->SetupVehicle(nullptr);
        DrivableModel = {};
        VehiclePresenter::DeInit();
    }

protected:
    /// By somebody, with all its physics; otherwise it only stands about or follows its way.
    virtual bool IsDriven() const { return false; }
    /// What its engine moves, if anything.
    virtual Body* DrivenBody() const { return IsDriven() ? PresenterBody.Get() : nullptr; }

    Ref<Helper> DrivableModel;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
