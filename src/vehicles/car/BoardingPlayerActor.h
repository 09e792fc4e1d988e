#pragma once

#include "combat/universaldialing/IHitReceiverManager.h"
#include "core/pool/IPoolManager.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/HitDisplay.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/getout/CarExitObstacleChecker.h"
#include "vehicles/owner/Occupants.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
}

namespace Vontra::Zan::Mission::Vehicle {

/// The player on his way into a car or out of it. Meanwhile it belongs to this mode and nobody drives it, but it can be
/// hit, burn and explode.
class BoardingPlayerActor : public BasePlayerActor,
                            public virtual IPlayerActorWithVehicle,
                            public virtual IHitReceiverManager,
                            public virtual IPostResolved {
public:
    BoardingPlayerActor();
    void Play() override { defaultPlayerActor->Play(); }

    Vec3 GetPlayerVelocity() const override { return car ? car->GetRigidBody().Velocity() : Vec3(); }
    bool IsOnGround() const override { return true; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }
    bool IsCarIDPlayer(int id) const override { return IsContainsID(id); }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override;
    void PlayerStepOnJumper(Vec3) override {}
    void PlayerHit(float, DamageType type, Vec3 hitPos, Vec3 hitDir) override { hitDisplay.Show(type, hitPos, hitDir); }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}

    bool IsContainsID(int id) const override { return !IsStopped() && held.Status && held.Status->VehicleID == id; }
    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }

    int GetVehicleID() const override { return !IsStopped() && held.Status ? held.Status->VehicleID : -1; }
    bool IsVehicleInited() const override { return held.Status != nullptr; }
    bool IsVehicleAlive() const override { return held.Status != nullptr; }
    float GetVehicleHP() const override { return held.Status ? held.Status->CurrentHealth : 0; }
    float GetVehicleMaxHP() const override;
    void RepairVehicle(float amount) override;
    void SetCarRemovableInactiveSector(int idCar, bool removable) override;
    void ToggleHardStopVehicle(bool) override {}
    float GetVehicleSpeed() const override { return 0; }
    void GetOutFromVehicle(bool instantly) override;
    void ToggleInteractionButton(bool) override {}

protected:
    /// The car is his from now on, and shown like that.
    void Hold(std::unique_ptr<VehicleStatus> status, IComplexCarPresenter& presenter);
    /// Both he and the car are as free as before: this is its state.
    std::unique_ptr<VehicleStatus> LetGo();
    /// Whom the car carries already is put beside his door: within it there is no room for a body that falls.
    void PutBeside() const;
    /// The next mode goes on with it where it is: this is its state.
    std::unique_ptr<VehicleStatus> HandOn();
    /// Nothing comes of it: he stands on his feet, and the car goes back to whom it belongs.
    virtual void GiveUp() = 0;

    IPlayerPresenter& Player() const { return *playerPresenter; }
    VehicleSit& Seat(size_t index) const { return car->GetSeats()[std::min(index, car->GetSeats().size() - 1)]; }
    VehicleSit& Door() const { return Seat(door); }
    void UseDoor(size_t value);  ///< 0 on the left, 1 on the right
    bool IsDoorBlocked() const;
    void StopEngine();
    void ShutDoors();
    bool IsUpright() const;  ///< enough for its doors

    Inject<IPoolManager> poolManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<QuestManager::IQuestManager> questManager;
    Inject<ISoundManager> soundManager;

    VehicleContainer held;
    Ref<IComplexCarPresenter> car;  ///< the same one's
    size_t door = 0;                ///< the seat, or the side of a lone saddle, that he gets in or out by
    CarExitObstacleChecker carExitObstacleChecker;
    Occupants occupants;

private:
    void PostResolved() override { carExitObstacleChecker.SetLayerMask(obstacleLayers); }
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void ShowDamage();
    void HideDamage();

    LayerMask FIELD(obstacleLayers);  // what keeps a door shut

    Inject<IDestroyedVehiclesManager> destroyedVehiclesManager;
    Inject<IVFXManager> vfxManager;
    HitDisplay hitDisplay;
    SimpleDirectedVFXParameters hitSparks{VisualEffectType::HitSparks};
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
