#include "vehicles/air/HelicopterStatus.h"

#include "vehicles/air/AircraftStatus.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/physics/HelicopterVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

void Save(const std::vector<Ref<Object>>& blades, std::vector<Quat>& to) {
    to.clear();
    for (const Ref<Object>& blade : blades) to.push_back(blade->Pose().LocalRotation());
}

void Restore(const std::vector<Quat>& from, const std::vector<Ref<Object>>& blades) {
    for (size_t i = 0; i < blades.size(); ++i) {
        blades[i]->Pose().SetLocalRotation(i < from.size() ? from[i] : Quat());
    }
}

}  // namespace

void HelicopterStatus::SaveData(IVehiclePresenter& vehiclePresenter) {
    VehicleStatus::SaveData(vehiclePresenter);
    const auto* const helicopter = dynamic_cast<IHelicopterPresenter*>(&vehiclePresenter);
    if (!helicopter) return;
    Save(helicopter->GetSmallBlades(), SmallBladeAngle);
    Save(helicopter->GetBigBlades(), BigBladeAngle);
    EngineForce = helicopter->GetHelicopterVehicle().EngineForce;
}

void HelicopterStatus::RestoreData(IVehiclePresenter& vehiclePresenter) const {
    if (const auto* const helicopter = dynamic_cast<IHelicopterPresenter*>(&vehiclePresenter)) {
        Restore(SmallBladeAngle, helicopter->GetSmallBlades());
        Restore(BigBladeAngle, helicopter->GetBigBlades());
        helicopter->GetHelicopterVehicle().EngineForce = EngineForce;
    }
    VehicleStatus::RestoreData(vehiclePresenter);
}

void AircraftStatus::SaveData(IVehiclePresenter& vehiclePresenter) {
    VehicleStatus::SaveData(vehiclePresenter);
    const auto* const plane = dynamic_cast<IAircraftPresenter*>(&vehiclePresenter);
    if (plane) EngineForce = plane->GetAircraftVehicle().EngineForce;
}

void AircraftStatus::RestoreData(IVehiclePresenter& vehiclePresenter) const {
    VehicleStatus::RestoreData(vehiclePresenter);
    const auto* const plane = dynamic_cast<IAircraftPresenter*>(&vehiclePresenter);
    if (plane) plane->GetAircraftVehicle().EngineForce = EngineForce;
}

}  // namespace Vontra::Zan::Mission::Vehicle
