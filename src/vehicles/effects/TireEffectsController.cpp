#include "vehicles/effects/TireEffectsController.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

void TireEffectsController::Init(IVFXManager& manager, Random& chance) {
    vfxManager = &manager;
    random = &chance;
    tireSmoke.Set(effectType, &Owner());
    vfxManager->PlayEffect(tireSmoke);
}

void TireEffectsController::SetCarPresenter(ICarPresenter* presenter, bool createMark) {
    StopTracking();
    if (!presenter) return;
    carPresenter = presenter;
    vehicleParent = &presenter->GetCarVehicle();
    Owner().SetParent(&presenter->GetRootGameObject());
    Pose().SetLocalPosition({});
    if (!createMark) return;
    for (const Ref<Wheel>& wheel : vehicleParent->WheelsForUpdate) {
        tireMarkCreators.emplace_back(*wheel, tireMarks, tireMarkMaterial);
    }
}

void TireEffectsController::StopTracking() {
    for (TireMarkCreator& creator : tireMarkCreators) creator.End();
    tireMarkCreators.clear();
    if (carPresenter && !IsDestroyed()) Owner().SetParent(nullptr);
    carPresenter = nullptr;
    vehicleParent = nullptr;
}

void TireEffectsController::UpdateProcess() {
    const float delta = GetTime().Delta();
    for (TireMarkCreator& creator : tireMarkCreators) creator.UpdateProcess(delta, *random);
    std::erase_if(tireMarks, [](const auto& mark) { return mark->IsHidden(); });
    for (const auto& mark : tireMarks) mark->UpdateProcess(delta);
    if (vehicleParent) EmitSmoke();
}

void TireEffectsController::EmitSmoke() {
    for (const Ref<Wheel>& wheel : vehicleParent->WheelsForUpdate) {
        if (!wheel->grounded || Max(std::abs(wheel->Skid()), std::abs(wheel->sidewaysSlip)) <= SlipThreshold) continue;
        tireSmoke.Set(vehicleParent->VehicleBody->Velocity(), wheel->contactPoint.point);
        vfxManager->EmitEffect(tireSmoke);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
