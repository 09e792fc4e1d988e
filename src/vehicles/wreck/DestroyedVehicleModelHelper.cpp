#include "vehicles/wreck/DestroyedVehicleModelHelper.h"

#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/models/Model.h"
#include "engine/render/models/ModelView.h"
#include "vehicles/assembly/VehicleAssembly.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr float LoosePartMass = 20;  // kg
const Color soot(0.2f, 0.18f, 0.17f);

void Burn(Visual& visual) {
    visual.Properties().SetColor("_Color", soot);
    visual.Properties().SetFloat("_Flatness", 0.6f);
}

}  // namespace

void DestroyedVehicleModelHelper::Assemble(VehicleAssembly& assembly) {
    VehiclePart hull = assembly.AddHull();
    // What has come off is hidden in the model, and lies about as a thing of its own.
    for (const Joint& joint : assembly.GetModel().joints) {
        const bool isWheel = joint.name.ends_with("Wheel") && joint.name != "SteeringWheel";
        const bool isDoor = joint.name.ends_with("Door");
        if (!isWheel && !isDoor) continue;
        assembly.AddJoint(joint.name)->Pose().SetLocalScale({});
        if (isWheel) {
            AddLoosePart("burntWheel", joint.pivot, joint.pivot.y * 2);
        } else {
            AddLoosePart("burntDoor", joint.pivot, 1);
        }
    }
    assembly.Show();
    FindComponent<ModelView>(Owner())->SetLightsOn(false);
    for (const Ref<Visual>& part : ColorizedParts) Burn(*part);
    ColorizedParts.clear();
    DamageParticlePoint = hull.Root;
}

void DestroyedVehicleModelHelper::AddLoosePart(const std::string& partModel, Vec3 position, float size) {
    Object& part = Owner().GetScene().Create(partModel, &Owner());
    part.Pose().SetLocal(position, {}, Vec3::One() * size);
    auto& body = part.Add<Body>();
    body.SetMass(LoosePartMass);
    auto& box = part.Add<BoxCollider>();
    box.SetSize(partModel == "burntDoor" ? Vec3(0.08f, 0.5f, 0.9f) : Vec3(0.3f, 0.7f, 0.7f));
    auto& view = part.Add<ModelView>();
    view.SetModel(partModel);
    Burn(view);
    partsForScatterring.push_back({&body, position, {}});
}

void DestroyedVehicleModelHelper::ResetDetachParts() {
    for (const LoosePart& part : partsForScatterring) {
        Transform& pose = part.partRB->Pose();
        pose.SetLocal(part.LocalInitialPosition, part.LocalInitialRotation, pose.LocalScale());
        part.partRB->SetVelocity({});
        part.partRB->SetAngularVelocity({});
    }
}

void DestroyedVehicleModelHelper::DetachParts() {
    const Vec3 middle = Pose().Position();
    for (const LoosePart& part : partsForScatterring) {
        const Vec3 outwards = (part.partRB->Pose().Position() - middle).Normalized();
        part.partRB->AddForce(outwards * forceOfExplosion, ForceMode::VelocityChange);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
