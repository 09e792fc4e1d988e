#include "vehicles/vehicle/VehicleModelHelper.h"

#include <algorithm>

#include "services/shaders/VontraShaderHelper.h"
#include "vehicles/assembly/VehicleAssembly.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

std::vector<Object*> Muzzles(const std::vector<Ref<Turret>>& guns) {
    std::vector<Object*> all;
    for (const Ref<Turret>& gun : guns) {
        for (const Ref<Object>& muzzle : gun->firePositionTransforms) {
            if (std::find(all.begin(), all.end(), muzzle.Get()) == all.end()) all.push_back(muzzle.Get());
        }
    }
    return all;
}

}  // namespace

void VehicleModelHelper::OnCreated() {
    if (model.empty()) return;
    VehicleAssembly assembly(*this, model);
    Assemble(assembly);
}

void VehicleModelHelper::ShowBody(bool isComplex) {
    SimpleBody.SetActivePart(!isComplex);
    ComplexBody.SetActivePart(isComplex);
}

void VehicleModelHelper::SetupGuns(Body* body) {
    for (const auto* guns : {&MainGuns, &SecondGuns}) {
        for (const Ref<Turret>& gun : *guns) gun->SetupTurret(body);
    }
}

void VehicleModelHelper::ResetGuns() {
    for (const auto* guns : {&MainGuns, &SecondGuns}) {
        for (const Ref<Turret>& gun : *guns) gun->ResetPositionsRotations();
    }
}

void VehicleModelHelper::MainGunsAimProcess(Vec3 aimPosition, float delta) {
    for (const Ref<Turret>& gun : MainGuns) gun->AimProcess(aimPosition, delta);
}

void VehicleModelHelper::SecondGunsAimProcess(Vec3 aimPosition, float delta) {
    for (const Ref<Turret>& gun : SecondGuns) gun->AimProcess(aimPosition, delta);
}

std::vector<Object*> VehicleModelHelper::GetMainGunsFireTransforms() const { return Muzzles(MainGuns); }
std::vector<Object*> VehicleModelHelper::GetSecondGunsFireTransforms() const { return Muzzles(SecondGuns); }

bool VehicleModelHelper::IsDropRagdollCollider(const Collider& collider) const {
    return std::any_of(DropRagdollColliders.begin(), DropRagdollColliders.end(),
                       [&](const Ref<Collider>& each) { return each.Is(&collider); });
}

void VehicleModelHelper::ApplyColorToModel(const VehiclePalette& palette) {
    for (const Ref<Visual>& part : ColorizedParts) {
        const auto paint = [&](NameId property, Color color) {
            if (color.a > 0) {
                part->Properties().SetColor(property, color);
            } else {
                part->Properties().Forget(property);  // the model's own colour
            }
        };
        paint(VontraShaderHelper::GetRedPropertyID(), palette.ColorRedChannel);
        paint(VontraShaderHelper::GetGreenPropertyID(), palette.ColorGreenChannel);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
