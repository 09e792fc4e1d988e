#pragma once

#include <vector>

#include "combat/shoot/Hittable.h"
#include "combat/universaldialing/CollisionEnterRouter.h"
#include "engine/physics/Collider.h"
#include "engine/render/StagePart.h"
#include "vehicles/vehicle/BeaconLights.h"
#include "vehicles/vehicle/Turret.h"
#include "vehicles/vehicle/VehiclePalette.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

class VehicleAssembly;

/// On the root of each vehicle's model: puts it together, and knows its parts.
class VehicleModelHelper : public Component {
public:
    std::vector<VehicleSit> Seats;  ///< the driver's first
    std::vector<Ref<Hittable>> Hittables;
    std::vector<Ref<Collider>> AllColliders;
    std::vector<Ref<Collider>> DropRagdollColliders;  ///< hard impacts there throw out who sits in it
    std::vector<Ref<CollisionEnterRouter>> CollisionEnterRouters;
    std::vector<Ref<Collider>> IgnoreCollisionEnterColliders;
    VehiclePart SimpleBody;   ///< colliders that reach the ground
    VehiclePart ComplexBody;  ///< and those of one that its wheels carry
    Ref<Object> DamageParticlePoint;
    std::vector<Ref<Turret>> MainGuns, SecondGuns;
    std::vector<Ref<Visual>> ColorizedParts;
    Ref<BeaconLights> Beacons;  ///< may be none
    Bounds Dimensions;          ///< seen from the model
    bool IsOpen = false;        ///< one sits on it, and not in it

    void ShowBody(bool isComplex);
    /// On that body; null: on none.
    void SetupGuns(Body* body);
    void ResetGuns();
    void MainGunsAimProcess(Vec3 aimPosition, float delta);
    void SecondGunsAimProcess(Vec3 aimPosition, float delta);
    std::vector<Object*> GetMainGunsFireTransforms() const;
    std::vector<Object*> GetSecondGunsFireTransforms() const;
    bool IsDropRagdollCollider(const Collider& collider) const;
    void ApplyColorToModel(const VehiclePalette& palette);

protected:
    virtual void Assemble(VehicleAssembly& assembly) = 0;

private:
    void OnCreated() override;

    std::string FIELD(model, "", "Model");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
