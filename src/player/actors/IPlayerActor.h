#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "engine/math/Quat.h"
#include "player/actors/IPlayerHittable.h"

namespace engine {
class Collider;
class Object;
struct Collision;
}  // namespace engine

namespace Vontra::Zan::Mission::Player {

/// What the player does: he walks, drives, swims ... Each is a class, and exactly one runs at a time. The one that runs
/// ends itself and plays the next; see BasePlayerActor.
class IPlayerActor : public virtual IBean, public virtual IPlayerHittable, public virtual IIKReactable {
public:
    virtual void Play() = 0;
    virtual bool IsStopped() const = 0;

    virtual void ProcessUpdate() = 0;       ///< each frame
    virtual void ProcessFixedUpdate() = 0;  ///< each physics step
    virtual void ProcessLateUpdate() = 0;   ///< after each frame

    /// His body bumps into something. The ids are his and the other one's.
    virtual void OnPlayerCollisionEnter(int ownerID, int otherID, const Collision& collision) = 0;
    virtual void OnPlayerTriggerEnter(Collider& col) = 0;
    virtual void OnPlayerTriggerExit(Collider& col) = 0;

    // Of his body, or of the vehicle that he drives.
    virtual Vec3 GetPlayerPosition() const = 0;
    virtual Quat GetPlayerRotation() const = 0;
    virtual Vec3 GetPlayerVelocity() const = 0;
    virtual bool IsOnGround() const = 0;

    /// What others run after and aim at, and how far from it the middle of him is.
    virtual Object* GetNPCTargetTransform() const = 0;
    virtual Vec3 GetNPCTargetOffset() const = 0;

    virtual bool IsCarIDPlayer(int ID) const = 0;
    virtual bool IsPlayerCarDrive() const = 0;
    virtual bool IsCanShoot() const = 0;
    virtual bool IsCanRegenStamina() const = 0;
    /// In place of his own, while he is in something strong.
    virtual std::optional<float> IsHaveSpecificPlayerPower() const = 0;

    virtual bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const = 0;
    virtual bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) = 0;
    /// A jump pad throws him.
    virtual void PlayerStepOnJumper(Vec3 force) = 0;
    /// His new clothes are on.
    virtual void OnRedressFinished() = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
