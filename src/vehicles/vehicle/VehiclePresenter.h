#pragma once

#include "combat/universaldialing/CollisionEnterFilter.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleModelHelper.h"
#include "vehicles/vehicle/VehicleSource.h"

namespace Vontra::Zan::Mission::Vehicle {

class VehiclePresenter : public Component, public virtual IVehiclePresenter, public ContactReceiver {
public:
    void Init() override;
    void DeInit() override;
    int ID() const override { return id; }
    void CollisionEnterReceived(const Collision& collision) override;

    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    void SetPosition(Vec3 position) override { Pose().SetPosition(position); }
    void SetRotation(Quat rotation) override { Pose().SetRotation(rotation); }
    Vec3 GetPosition() const override { return Pose().Position(); }
    Quat GetRotation() const override { return Pose().Rotation(); }
    std::vector<VehicleSit>& GetSeats() const override { return VehicleModelInstance->Seats; }
    Object& GetRootGameObject() const override { return Owner(); }
    Object* GetDamageParticlePoint() const override { return VehicleModelInstance->DamageParticlePoint.Get(); }
    bool IsDropRagdollCollider(const Collider& collider) const override {
        return VehicleModelInstance->IsDropRagdollCollider(collider);
    }
    const std::vector<Ref<Collider>>& GetAllColliders() const override { return VehicleModelInstance->AllColliders; }
    const std::vector<Ref<Turret>>& GetMainGuns() const override { return VehicleModelInstance->MainGuns; }
    const std::vector<Ref<Turret>>& GetSecondGuns() const override { return VehicleModelInstance->SecondGuns; }
    void MainGunsAimProcess(Vec3 aimPosition, float delta) override;
    void SecondGunsAimProcess(Vec3 aimPosition, float delta) override;
    std::vector<Object*> GetMainGunsFireTransforms() const override;
    std::vector<Object*> GetSecondGunsFireTransforms() const override;
    BeaconLights* GetVehicleBeaconLights() const override;
    void SetLampsOn(bool value) override;

protected:
    /// The model's helper, which has to be of that kind.
    template <class Helper>
    Helper& ModelHelperAs() const {
        if (auto* const helper = dynamic_cast<Helper*>(VehicleModelInstance.Get())) return *helper;
        ThrowNotCompatible();
    }

    Ref<Body> FIELD(PresenterBody);  ///< none: it is moved without physics
    Ref<VehicleModelHelper> VehicleModelInstance;

private:
    void OnContact(const Collision& collision) override { CollisionEnterReceived(collision); }
    void OnStep() override;
    void ResetBeacons();
    [[noreturn]] static void ThrowNotCompatible();

    Ref<VehicleSource> FIELD(Source);
    Inject<IPoolManager> poolManager;
    Inject<UniversalDialing::IUniversalDialer> universalDialer;
    CollisionEnterFilter collisionEnterFilter;
    int id = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
