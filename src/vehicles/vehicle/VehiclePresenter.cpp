#include "vehicles/vehicle/VehiclePresenter.h"

#include <stdexcept>

#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/render/models/ModelView.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehiclePresenter::Init() {
    if (VehicleModelInstance) throw std::logic_error("Presenter not clear after get from pool");
}

void VehiclePresenter::Setup(const Template& model, const VehiclePalette& vehiclePalette,
                             float mass, int newId) {
    id = newId;
    if (PresenterBody) {
        PresenterBody->SetDetection(CollisionDetection::Discrete);
        PresenterBody->SetMass(mass);
        PresenterBody->SetGravity(true);
    }
    Object& instance = poolManager->GetFromPool(model);
    instance.SetParent(&Owner(), Keep::LocalPose);
    instance.Pose().SetLocal({}, {}, instance.Pose().LocalScale());

    VehicleModelInstance = FindComponent<VehicleModelHelper>(instance);
    if (!VehicleModelInstance) {
        poolManager->ReturnToPool(&instance);
        ThrowNotCompatible();
    }
    VehicleModelHelper& helper = *VehicleModelInstance;
    if (Source) {
        Source->Init(id, Owner());
        Source->Fit(helper.Dimensions);
    }
    helper.ApplyColorToModel(vehiclePalette);
    for (const Ref<CollisionEnterRouter>& router : helper.CollisionEnterRouters) router->CollisionEnterReciever = this;
    collisionEnterFilter.SetIgnoreColliders(helper.IgnoreCollisionEnterColliders);
    helper.ResetGuns();
    helper.SetupGuns(PresenterBody.Get());
    for (VehicleSit& seat : helper.Seats) {
        seat.ToggleDamageCollider(false);
        seat.SetCurrentDoorState(DoorState::CLOSE);
    }
    ResetBeacons();
    SetLampsOn(false);
}

void VehiclePresenter::DeInit() {
    if (!VehicleModelInstance) return;
    ResetBeacons();
    VehicleModelHelper& helper = *VehicleModelInstance;
    helper.SetupGuns(nullptr);
    for (const Ref<CollisionEnterRouter>& router : helper.CollisionEnterRouters) router->CollisionEnterReciever = {};
    poolManager->ReturnToPool(&helper.Owner());
    VehicleModelInstance = {};
}

void VehiclePresenter::ResetBeacons() {
    BeaconLights* const beacons = GetVehicleBeaconLights();
    if (!beacons) return;
    beacons->Owner().SetActive(false);
    beacons->Reset();
}

void VehiclePresenter::OnStep() {
    if (!VehicleModelInstance) return;
    for (VehicleSit& seat : VehicleModelInstance->Seats) seat.AnimationProcess(Time::Step);
    BeaconLights* const beacons = GetVehicleBeaconLights();
    if (beacons && beacons->Owner().IsActiveInHierarchy()) beacons->ProcessFixedUpdate(Time::Step);
}

void VehiclePresenter::CollisionEnterReceived(const Collision& collision) {
    if (collision.other.IsDestroyed()) return;
    const auto* const other = FindComponent<IWithID>(collision.other.Owner().Root());
    collisionEnterFilter.Send(id, other ? other->ID() : -1, collision, *universalDialer);
}

void VehiclePresenter::MainGunsAimProcess(Vec3 aimPosition, float delta) {
    if (VehicleModelInstance) VehicleModelInstance->MainGunsAimProcess(aimPosition, delta);
}

void VehiclePresenter::SecondGunsAimProcess(Vec3 aimPosition, float delta) {
    if (VehicleModelInstance) VehicleModelInstance->SecondGunsAimProcess(aimPosition, delta);
}

std::vector<Object*> VehiclePresenter::GetMainGunsFireTransforms() const {
    return VehicleModelInstance ? VehicleModelInstance->GetMainGunsFireTransforms() : std::vector<Object*>();
}

std::vector<Object*> VehiclePresenter::GetSecondGunsFireTransforms() const {
    return VehicleModelInstance ? VehicleModelInstance->GetSecondGunsFireTransforms() : std::vector<Object*>();
}

BeaconLights* VehiclePresenter::GetVehicleBeaconLights() const {
    return VehicleModelInstance ? VehicleModelInstance->Beacons.Get() : nullptr;
}

void VehiclePresenter::SetLampsOn(bool value) {
    if (auto* const view = FindComponent<ModelView>(VehicleModelInstance->Owner())) view->SetLightsOn(value);
}

void VehiclePresenter::ThrowNotCompatible() {
    throw std::logic_error("Presenter not compatible for this VehicleModel");
}

}  // namespace Vontra::Zan::Mission::Vehicle
