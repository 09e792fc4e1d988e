#include "vehicles/vehicle/VehicleStatus.h"

#include <algorithm>

#include "engine/physics/Body.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/Turret.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

void Save(const std::vector<Ref<Turret>>& guns, std::vector<TurretPosition>& to) {
    if (guns.empty()) return;
    to.clear();
    for (const Ref<Turret>& gun : guns) to.push_back(gun->CurrentPosition());
}

void Restore(const std::vector<TurretPosition>& from, const std::vector<Ref<Turret>>& guns) {
    for (size_t i = 0; i < std::min(from.size(), guns.size()); ++i) guns[i]->SetCurrentPosition(from[i]);
}

}  // namespace

void VehicleStatus::SaveData(IVehiclePresenter& vehiclePresenter) {
    DoorsRotation = {};
    DoorStates = {DoorState::OPEN, DoorState::OPEN};
    const Transform& pose = vehiclePresenter.GetRootGameObject().Pose();
    LastWorldPosition = pose.Position();
    LastWorldRotation = pose.Rotation();
    lastTrace = pose.LastTrace();
    const std::vector<VehicleSit>& seats = vehiclePresenter.GetSeats();
    for (size_t i = 0; i < std::min(seats.size(), DoorStates.size()); ++i) {
        DoorsRotation[i] = seats[i].GetCurrentAnimationProgress();
        DoorStates[i] = seats[i].GetCurrentDoorState();
    }
    if (const auto* const physical = dynamic_cast<IRigidBody*>(&vehiclePresenter)) {
        LastVelocity = physical->GetRigidBody().Velocity();
        LastAngularVelocity = physical->GetRigidBody().AngularVelocity();
    }
    Save(vehiclePresenter.GetMainGuns(), mainGunsPositions);
    Save(vehiclePresenter.GetSecondGuns(), secondGunsPositions);
    gunsWasSaved = true;
}

void VehicleStatus::RestoreData(IVehiclePresenter& vehiclePresenter) const {
    const bool isTurned = Dot(LastWorldRotation, LastWorldRotation) > 0;  // else nobody has said how it stands
    vehiclePresenter.GetRootGameObject().Pose().SetPose(LastWorldPosition, isTurned ? LastWorldRotation : Quat());
    std::vector<VehicleSit>& seats = vehiclePresenter.GetSeats();
    for (size_t i = 0; i < std::min(seats.size(), DoorStates.size()); ++i) {
        seats[i].SetCurrentAnimationProgress(DoorsRotation[i]);
        seats[i].SetCurrentDoorState(DoorStates[i]);
    }
    if (const auto* const physical = dynamic_cast<IRigidBody*>(&vehiclePresenter)) {
        physical->GetRigidBody().SetVelocity(LastVelocity);
        physical->GetRigidBody().SetAngularVelocity(LastAngularVelocity);
    }
    if (gunsWasSaved) {
        Restore(mainGunsPositions, vehiclePresenter.GetMainGuns());
        Restore(secondGunsPositions, vehiclePresenter.GetSecondGuns());
    }
    vehiclePresenter.GetRootGameObject().Pose().GoOnFrom(lastTrace);
}

}  // namespace Vontra::Zan::Mission::Vehicle
