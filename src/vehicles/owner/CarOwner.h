#pragma once

#include "combat/statuseffects/Flames.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "npc/INPCManager.h"
#include "npc/brawl/IBrawlScoreManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "services/factmanager/IFactManager.h"
#include "vehicles/owner/VehicleOwner.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::Vehicle {

struct CarInfo;

/// What the owners of cars share besides: their cars burn, are thrown about by jump pads and by telekinesis, and leave
/// things behind; hard impacts throw out who sits in them.
class CarOwner : public VehicleOwner,
                 public virtual IPolicemanHolder,
                 public virtual IStatusEffectReceiverManager,
                 public virtual ITelekinesisReactable,
                 public virtual IJumperReactableManager {
public:
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int ID) const override;

    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void UpdateStatusEffect(StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(StatusEffectStuff& stuff) override;
    void Grab(int id, Vec3 velocity) override;
    void GrabEnd(int id) override;
    Object* GetTransformForGrab(int id) override;
    bool IsWielded(int id) const override;
    void ApplyJumperForce(int id, Vec3 force) override;

protected:
    static const CarInfo& InfoOf(const VehicleStatus& status);
    static bool IsPoliceCar(const VehicleStatus& status);
    bool IsInvulnerable(const VehicleStatus& status) const override;
    void OnDestroying(VehicleContainer& vehicle, const Harm& harm) override;

    Inject<INPCManager> npcManager;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IFactManager> factManager;
    Inject<IPickupManager> pickupManager;

private:
    Flames flames;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
