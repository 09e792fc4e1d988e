#pragma once

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "movement/ability/IKickableManager.h"
#include "movement/ability/IRopeDraggableManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/IVehicleManager.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/IAerostatManager.h"

namespace Vontra::Zan::Mission::Vehicle {

class IVehiclePresenter;

/// What all owners of vehicles that stand about share: they take them in and hand them out, and let them be shot at,
/// pushed and burnt.
class VehicleOwner : public Component,
                     public virtual IVehicleManager,
                     public virtual IKickableManager,
                     public virtual IRopeDraggableManager {
public:
    std::unique_ptr<VehicleStatus> RemoveVehicleControl(int id) override;
    void AddVehicleControl(std::unique_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removableInactiveSector) override;
    std::vector<int> GetNPCInVehicle(int id) const override;
    std::optional<VehiclePose> GetVehiclePositionAndRotation(int id) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;
    bool IsContainsID(int id) const override { return Find(id); }
    std::optional<float> GetDistance(int id, Vec3 pos) const override;

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3, Vec3) override { return Find(targetID); }
    void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                  DamageType damageType) override;
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    bool NeedDefferedExplodeDamage() const override { return true; }
    void ClearAreaFromObject(int idObject, Vec3 worldPos, float radius, bool forceClear) override;
    void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) override;
    Object* Drag(int id, Vec3 direction, float force) override;
    EntityType GetTargetType() const override { return EntityType::Vehicle; }

protected:
    struct VehicleContainer {
        std::unique_ptr<VehicleStatus> Status;
        Ref<IVehiclePresenter> Presenter;  ///< from a pool
        ParentedVFXParameters DamageVFXParameters{VisualEffectType::None, nullptr};
    };

    /// For one that he takes; none for others.
    virtual Template PresenterOf(const VehicleStatus& status) const = 0;
    /// Each physics step.
    virtual void ProcessVehicle(VehicleContainer& vehicle) = 0;
    /// He has got it, or is about to lose it.
    virtual void OnTaken(VehicleContainer&) {}
    virtual void OnGiven(VehicleContainer&) {}

    const std::vector<VehicleContainer>& Vehicles() const { return managedVehicles; }
    const VehicleContainer* Find(int id) const;
    /// A new one of that name, painted by chance. Its id; -1: there is no such thing, or he doesn't take it.
    int Create(const std::string& vehicleName, Vec3 position, Quat rotation);

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPlayerManager> playerManager;
    Inject<IExpManager> expManager;
    Inject<IPoliceManager> policeManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IAerostatManager> aerostatManager;
    Inject<Random> random;

private:
    void OnStep() override;
    VehicleContainer* Find(int id) { return const_cast<VehicleContainer*>(std::as_const(*this).Find(id)); }
    void StopSounds(VehicleStatus& status);
    void Damage(int id, float damage, int initiatorID);
    void ShowDamage(VehicleContainer& vehicle);

    std::vector<VehicleContainer> managedVehicles;
    SimpleDirectedVFXParameters hitSparks{VisualEffectType::HitSparks};
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
