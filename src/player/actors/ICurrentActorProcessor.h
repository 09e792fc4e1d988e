#pragma once

#include "core/events/IEventController.h"
#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Player {

class IPlayerActorWithVehicle;

struct PlayerActorChangeEvent : BaseEvent {};
struct PlayerActorEventParametrs {};  ///< ask for the new one

/// Holds the player's mode and hands on to it whatever concerns him.
class ICurrentActorProcessor : public virtual IBean,
                               public virtual IPlayerHittable,
                               public virtual IIKReactable,
                               public virtual IEventController<PlayerActorChangeEvent, PlayerActorEventParametrs> {
public:
    /// The mode before has to be stopped.
    virtual void ProcessNewActor(IPlayerActor& actor) = 0;
    /// Null until the first one plays.
    virtual IPlayerActor* GetCurrentActor() const = 0;
    /// Null when it has nothing to do with one.
    virtual IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const = 0;
    bool IsCurrentActorHasVehicle() const { return GetCurrentActorWithVehicle(); }

    virtual Vec3 GetPlayerPosition() const = 0;
    virtual Quat GetPlayerRotation() const = 0;
    virtual Vec3 GetPlayerVelocity() const = 0;
    virtual Object* GetNPCTargetTransform() const = 0;
    virtual Vec3 GetNPCTargetOffset() const = 0;
    /// `checkLastVehicle`: also the one that he left last.
    virtual bool IsCarIDPlayer(int ID, bool checkLastVehicle) const = 0;
    virtual bool IsPlayerCarDrive() const = 0;
    virtual bool CurrentActorCanShoot() const = 0;
    virtual bool CurrentActorCanRegenStamina() const = 0;

    virtual void PlayerEnterInCollision(int ownerID, int otherID, const Collision& collision) = 0;
    virtual void PlayerTriggerEnter(Collider& col) = 0;
    virtual void PlayerTriggerExit(Collider& col) = 0;
    virtual void PlayerStepOnJumper(Vec3 force) = 0;
    virtual void OnRedressFinished() = 0;
    virtual bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const = 0;
    virtual bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
