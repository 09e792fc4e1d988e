#include "vehicles/air/AircraftPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

void AircraftPresenter::Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette,
                              float mass, int newId) {
    PresenterBody->SetDetection(CollisionDetection::Discrete);
    PresenterBody->SetMass(mass);
    PresenterBody->SetGravity(true);
    VehiclePresenter::Setup(context, model, vehiclePalette, mass, newId);
    AircraftModelHelperInstance = &ModelHelperAs<AircraftModelHelper>();
    AircraftModelHelperInstance->ShowBody(IsComplex());
    GetAircraftVehicle().SetupVehicle(IsComplex() ? PresenterBody.Get() : nullptr);
}

void AircraftPresenter::DeInit() {
    if (AircraftModelHelperInstance) GetAircraftVehicle().SetupVehicle(nullptr);
    VehiclePresenter::DeInit();
    AircraftModelHelperInstance = {};
}

}  // namespace Vontra::Zan::Mission::Vehicle
