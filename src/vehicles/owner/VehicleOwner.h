#pragma once

#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "npc/police/IPoliceManager.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/owner/Occupants.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/IVehicleManager.h"
#include "world/balloons/AerostatMover.h"

namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
}

namespace Vontra::Zan::Mission::Vehicle {

/// What all owners of vehicles share: they take them in and hand them out, show who sits in them, and let them be shot
/// at, pushed, lifted and burnt.
class VehicleOwner : public Component,
                     public virtual IVehicleManager,
                     public virtual IKickableManager,
                     public virtual IRopeDraggableManager,
                     public AerostatMover {
public:
    VehicleOwner();
    std::unique_ptr<VehicleStatus> RemoveVehicleControl(int id) override;
    void AddVehicleControl(std::unique_ptr<VehicleStatus> status) override;
    void SetCarRemovableInactiveSector(int id, bool removableInactiveSector) override;
    void RemoveStrangers(const Bounds& box, const Matrix& boxToWorld) override;
    std::vector<int> GetNPCInVehicle(int id) const override;
    std::optional<VehiclePose> GetVehiclePositionAndRotation(int id) const override;
    bool IsPlayerCanGetInVehicle(int id) const override;
    bool IsContainsID(int id) const override { return Find(id) != nullptr; }
    std::optional<float> GetDistance(int id, Vec3 pos) const override;

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3, Vec3) override { return IsContainsID(targetID); }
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

    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    float GetBallonHeight() const override { return AerostatHeights::CarHeight; }

protected:
    using VehicleList = std::vector<std::shared_ptr<VehicleContainer>>;

    /// What hurts a vehicle.
    struct Harm {
        enum Cause { Hit, Collision, Explosion } cause;
        int initiatorID = -1;
        float damage = 0;
        bool hurtsVehicle = true;  ///< else someone in it has taken it all
    };

    // What the owners differ in:
    /// For one that he takes; none for others.
    virtual Template PresenterOf(const VehicleStatus& status) const = 0;
    virtual std::shared_ptr<VehicleContainer> MakeContainer() const { return std::make_shared<VehicleContainer>(); }
    /// Each physics step. It may be gone after that.
    virtual void ProcessVehicle(VehicleContainer& vehicle) = 0;
    /// It stands there: what else he needs for it.
    virtual void OnShown(VehicleContainer&) {}
    /// He is about to lose it.
    virtual void OnGiven(VehicleContainer&) {}
    /// It can be pushed from now on. Null: it can't.
    virtual Body* MakeMovable(VehicleContainer& vehicle) { return vehicle.GetBody(); }
    virtual bool IsInvulnerable(const VehicleStatus&) const { return false; }
    virtual bool CanEndBy(const Harm&) const { return true; }
    /// It is about to become a wreck.
    virtual void OnDestroying(VehicleContainer&, const Harm&) {}
    /// Something has taken it off the road.
    virtual void OnLifted(VehicleContainer&) {}

    const VehicleList& Vehicles() const { return managedVehicles; }
    std::shared_ptr<VehicleContainer> Find(int id) const;  ///< or null
    /// A new one, painted by chance, with these people in it. Its id; -1: he doesn't take it, or it can't be shown.
    int Create(const VehicleInfo& info, Vec3 position, Quat rotation, const std::vector<std::string>& npcNames = {});
    /// Holds it from now on, and shows it with that presenter. Null: it can't be shown.
    VehicleContainer* TakeAs(std::unique_ptr<VehicleStatus> status, const Template& presenter);
    /// Shows it as it is, in the way of that presenter; Hide() comes before another one. One that can't be shown isn't
    /// held half made: it is gone, with its balloon, and the log says why.
    bool Show(VehicleContainer& vehicle, const Template& presenter);
    void Hide(VehicleContainer& vehicle);
    void StopSounds(VehicleStatus& status);

    void Damage(VehicleContainer& vehicle, const Harm& harm);
    bool IsByPlayer(const Harm& harm) const;
    void ShowHit(const std::string& effect, DamageType damageType, Vec3 hitPos, Vec3 hitDir);

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPlayerManager> playerManager;
    Inject<IExpManager> expManager;
    Inject<IPoliceManager> policeManager;
    Inject<QuestManager::IQuestManager> questManager;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<Random> random;

private:
    Template FIELD(occupantPresenter);  // none: nobody is seen in them

    void OnStep() override;
    Controller* ControllerOf(int id) const override;
    void Lose(VehicleContainer& vehicle);
    void TakeApart(VehicleContainer& vehicle);
    void HoldBalloon(VehicleContainer& vehicle);
    void ShowDamage(VehicleContainer& vehicle);
    void Destroy(VehicleContainer& vehicle, const Harm& harm);
    void Accuse(Criminal act, int id);

    VehicleList managedVehicles;
    VehicleList stepping;  // keeps its memory from step to step
    Occupants occupants;
    SimpleDirectedVFXParameters hitVFXParams;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
