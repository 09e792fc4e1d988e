#pragma once

#include <string>

#include "engine/math/Quat.h"
#include "npc/INPCManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

/// Looks after all who walk the pavements or stand at their posts. They don't think and don't fight: whoever is touched
/// goes over to the NPC manager.
class IPedestrianManager : public virtual INPCTargetsSource {
public:
    /// Someone who stands there. His id.
    virtual int SpawnGuardNPCOnPoint(const std::string& npcName, Vec3 position, Quat rotation) = 0;
    /// Gives someone to the caller, model and all; empty when he isn't here.
    virtual INPCManager::Person RemovePedestrianControl(int id) = 0;
    /// Takes someone over who stands where his model is.
    virtual void AddPedestrianControl(std::shared_ptr<NPCStatus> status, Object& model) = 0;
    /// Makes someone one of those who think. False when he isn't here.
    virtual bool HandOver(int id) = 0;

    virtual void SetPedestrianRemovableInactiveSector(int id, bool removableInactiveSector) = 0;
    virtual Object* GetTargetTransform(int id) const = 0;  ///< or null
    /// `headOffset`: from there to the top of the head. Both are zero for who isn't here.
    virtual Vec3 GetPedestrianPosition(int id, Vec3& headOffset) const = 0;
    virtual float GetPedestrainHealth(int id, float& maxHealth) const = 0;
    virtual bool NeedDisplayPedestrianHealthBar(int id) const = 0;
};

/// Sends people of its own for a walk: a running encounter, the police, a gang that holds the area.
class IPedestrianSender : public virtual IBean {
public:
    /// The lowest is asked first: the police have 10, an area's gang has 20.
    virtual int Order() const = 0;
    /// The key of an NPC, or nothing.
    virtual std::string NeedSpawnPedestrian(int sector, Vec3 position) = 0;
    /// How many guards that area may have now.
    virtual int MaxGuardsCount(const std::string&, int usual) const { return usual; }
};

}  // namespace Vontra::Zan::Mission::Pedestrian

namespace Vontra {
using namespace Zan::Mission::Pedestrian;
}
