#include "vehicles/air/HelicopterPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

void HelicopterPresenter::Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette,
                                float mass, int newId) {
    PresenterBody->SetDetection(CollisionDetection::Discrete);
    PresenterBody->SetMass(mass);
    PresenterBody->SetGravity(true);
    VehiclePresenter::Setup(context, model, vehiclePalette, mass, newId);
    HelicopterModelHelperInstance = &ModelHelperAs<HelicopterModelHelper>();
    HelicopterModelHelperInstance->ShowBody(HasComplexBody());
    GetHelicopterVehicle().SetupVehicle(PresenterBody.Get());
}

void HelicopterPresenter::DeInit() {
    if (HelicopterModelHelperInstance) GetHelicopterVehicle().SetupVehicle(nullptr);
    VehiclePresenter::DeInit();
    HelicopterModelHelperInstance = {};
}

}  // namespace Vontra::Zan::Mission::Vehicle
