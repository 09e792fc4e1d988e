#pragma once

#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "engine/math/Quat.h"
#include "player/manager/IPlayerBody.h"
#include "player/manager/IPlayerVitals.h"
#include "player/manager/PlayerEvents.h"

namespace Vontra::Zan::Mission::Player {

/// The player, to everybody else.
class IPlayerManager : public virtual IPlayerVitals,
                       public virtual IPlayerBody,
                       public virtual IEventController<PlayerEvent, PlayerEventParametrs>,
                       public virtual IHitReceiverManager,
                       public virtual ICollisionEnterManager,
                       public virtual IExplodableManager,
                       public virtual IMeleeHitReceiverManager,
                       public virtual IJumperReactableManager,
                       public virtual IVoidZoneReactable {
public:
    virtual int GetPlayerID() const = 0;
    virtual Vec3 GetPlayerPosition() const = 0;  ///< on foot or in a vehicle
    virtual Vec3 GetPlayerVelocity() const = 0;
    /// What others run after and aim at, and how far from it the middle of him is.
    virtual Object* GetNPCTargetTransform() const = 0;
    virtual Vec3 GetNPCTargetOffset() const = 0;
    virtual bool IsAttacking() const = 0;

    /// `checkLastVehicle`: also the one that he left last.
    virtual bool IsCarIDPlayer(int ID, bool checkLastVehicle) const = 0;
    virtual bool IsPlayerCarDrive() const = 0;
    /// Whether his car may vanish where nobody is.
    virtual void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) = 0;

    /// Not where the city has not been loaded yet.
    virtual bool IsCanTeleportPlayer(Vec3 position, Quat rotation, bool isForceTeleport) const = 0;
    virtual bool TeleportPlayer(Vec3 position, Quat rotation, bool isForceTeleport) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
