#pragma once

#include "combat/camera/ICameraManager.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/dontdie/IDontDieManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/panelmanager/IVehicleView.h"
#include "services/stats/IStatsManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/driving/CrashDisplay.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/IVehicleManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Buildings {
class IBuildingGarages;
}
namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
}
namespace Vontra::Zan::Mission::TrafficManager {
class ITrafficManager;
}

namespace Vontra::Zan::Mission::Vehicle {

/// The player at the controls of something. A kind of vehicle says how it is moved and who gets it back; here he sits
/// in it, shoots with its guns, feels what hits it, and dies with it.
class DrivingPlayerActor : public BasePlayerActor,
                           public virtual IPlayerActorWithVehicle,
                           public virtual IHitReceiverManager,
                           public virtual ICollisionEnterManager,
                           public virtual IExplodableManager,
                           public virtual IJumperReactableManager,
                           public virtual IVoidZoneReactable,
                           public virtual IPostResolved {
public:
    DrivingPlayerActor();
    using BasePlayerActor::IsStopped;
    void Play() override { defaultPlayerActor->Play(); }
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;

    void PlayerHit(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override;
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerDie() override;
    void PlayerResurrect() override { Leave(*defaultPlayerActor); }
    void PlayerStepOnJumper(Vec3) override {}

    Vec3 GetPlayerPosition() const override { return root->Pose().Position(); }
    Quat GetPlayerRotation() const override { return root->Pose().Rotation(); }
    Vec3 GetPlayerVelocity() const override { return vehicle ? OwnBody().Velocity() : Vec3(); }
    Vec3 GetNPCTargetOffset() const override;
    bool IsPlayerCarDrive() const override { return true; }
    bool IsCanShoot() const override;
    bool IsCanRegenStamina() const override { return true; }
    bool IsCanTeleportPlayer(Vec3, Quat, bool isForceTeleport) const override { return isForceTeleport; }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override;
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }

    bool IsContainsID(int id) const override { return !IsStopped() && status && status->VehicleID == id; }
    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    bool NeedDefferedExplodeDamage() const override { return true; }
    void ApplyJumperForce(int id, Vec3 force) override;

    int GetVehicleID() const override { return !IsStopped() && status ? status->VehicleID : -1; }
    bool IsVehicleInited() const override { return !IsStopped(); }
    bool IsVehicleAlive() const override { return status != nullptr; }
    float GetVehicleHP() const override { return status ? status->CurrentHealth * healthShare : 0; }
    float GetVehicleMaxHP() const override;
    void RepairVehicle(float amount) override;
    void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) override;
    void ToggleHardStopVehicle(bool state) override;
    float GetVehicleSpeed() const override;  ///< km/h, along its nose
    void GetOutFromVehicle(bool instantly) override;
    void ToggleInteractionButton(bool enable) override { View().ToggleInteractButton(enable); }

protected:
    /// He sits in the driver's seat, and the vehicle obeys him.
    void Begin(std::unique_ptr<VehicleStatus> newStatus, IPhysicsVehiclePresenter& presenter);
    /// At the end of `Play`: the quest may put him into another one at once.
    void TellOfGettingIn();
    void Obey(InputType type, const ListenerOf<float>& action) {
        subscriptions.Subscribe(*inputManager, type, action, LastInput::Told);
    }
    /// Both out of the vehicle and out of this mode.
    void Leave(IPlayerActor& next);
    void StepOut(Vec3 place);
    /// What he holds on to it with ends; it stays with him.
    virtual void Stop();
    void DamageVehicle(float damage, bool canBeSaved, int initiatorID = -1);
    void TellHealth(int initiatorID) const;  ///< the quest
    virtual bool IsInvincible() const;

    // What the kinds differ in:
    virtual IVehicleView& View() const = 0;
    virtual IVehicleManager& NextOwner() const = 0;
    virtual const char* CameraMode() const = 0;
    virtual void Move() = 0;                  ///< each physics step
    virtual void MakeSounds(float) {}         ///< each frame
    virtual void WaterChanged() {}            ///< he has got into it, or out
    virtual void ReadSkills() = 0;            ///< those of the player, and whenever they change
    virtual void CountTheWay(float way) = 0;  ///< m, since the last step
    virtual AchievementType DrownAchievement() const = 0;
    virtual float DamagePerSpeed() const { return 5; }  ///< of a crash, for each m/s
    virtual bool ProtectsHim(DamageType damageType) const;
    /// A hard impact has thrown him out.
    virtual void FlyOut(Vec3) {}
    virtual bool CanBeThrownOut() const { return false; }
    virtual Vec3 ExitPlace() const = 0;

    IPlayerPresenter& Player() const { return *playerPresenter; }
    Body& OwnBody() const { return vehicle->GetRigidBody(); }
    VehicleSit& DriverSeat() const { return vehicle->GetSeats()[0]; }
    bool CanDrive() const { return vehicle && !isInWater && !isPlayerDead; }
    /// It is held where it is, whatever he does.
    bool IsStoppedHard() const { return hardStopStartTime >= 0; }

    Inject<IInputManager> inputManager;
    Inject<ICameraManager> cameraManager;
    Inject<IPoolManager> poolManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IWaterManager> waterManager;
    Inject<TrafficManager::ITrafficManager> trafficManager;
    Inject<IVFXManager> vfxManager;
    Inject<QuestManager::IQuestManager> questManager;
    Inject<IStatsManager> statsManager;
    Inject<IPoliceManager> policeManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDontDieManager> dontDieManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IFactManager> factManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IVehicleDeliveryManager> vehicleDeliveryManager;
    Inject<Buildings::IBuildingGarages> buildingGarages;
    Inject<Random> random;

    std::unique_ptr<VehicleStatus> status;  ///< null once it is destroyed
    Ref<IPhysicsVehiclePresenter> vehicle;
    Ref<Object> root;  ///< or that of the wreck
    const VehicleInfo* info = nullptr;
    bool isInWater = false, isPlayerDead = false;

private:
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {}
    void OnInteract(float value);
    void OnSkills();
    void ShowDamage();
    void ChooseCamera();
    void CheckWater();
    void StopHard();
    void GiveBack();
    Vec3 BesideWreck() const;
    void DestroyVehicle();

    float FIELD(underWaterDPS, 5, "1/s");                   // of his health
    float FIELD(damageProbability, 0.5f, nullptr, {0, 1});  // that a shot misses him in some vehicles

    CrashDisplay crashDisplay;
    HitDisplay hitDisplay;
    ParentedVFXParameters damageEffect{VisualEffectType::None, nullptr};
    SimpleDirectedVFXParameters hitSparks{VisualEffectType::HitSparks};
    float healthShare = 1;  // of the usual health of such a vehicle, which his skills raise
    float deadTime = 0;     // s since he died
    Vec3 lastPosition;
    double lastPoliceCrash = -1e9, hardStopStartTime = -1;  // s of game time; -1: it may roll
    struct {
        int other = -1;
        double time = 0;
    } lastCrash;
    bool drownAchievementWasSent = false;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
