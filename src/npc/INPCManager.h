#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "engine/math/Quat.h"
#include "npc/INPCTargetsSource.h"
#include "npc/NPCBehaviourType.h"
#include "npc/NPCTarget.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Area {
struct AreaReputationContainer;
}
namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct QwestNPCSpawn;
}

namespace Vontra::Zan::Mission::NPC {

struct NPCStatus;

/// Looks after all who fight, flee, lie or hang. Those who walk or drive about belong to others until something happens
/// to them. What can be done to a person besides (hits, kicks, explosions ...) finds him by his id, through the
/// universal dialer.
class INPCManager : public virtual INPCTargetsSource {
public:
    struct Person {
        std::shared_ptr<NPCStatus> status;  ///< null when nobody with that id is there
        Object* model = nullptr;
    };

    /// The new one's id.
    virtual int SpawnSmartNPC(const std::string& npcName, Vec3 position, Quat rotation,
                              int additionalActivityPriority) = 0;
    /// The new one's id. He acts before all others.
    virtual int SpawnQuestNPC(const QuestManager::Tasks::QwestNPCSpawn& qwestNpcSpawn) = 0;
    /// Someone who stands where the model is. The higher the priority, the sooner he may act when there are many.
    virtual void TakeControllAboveNPC(Object& model, std::shared_ptr<NPCStatus> status,
                                      int additionalActivityPriority) = 0;
    virtual Person RemoveNPCControl(int id) = 0;
    virtual void RemoveAllNotQuestActorNPC() = 0;
    /// Lets someone fall, pushed by that impulse.
    virtual void DropNPCToRagdoll(int id, Vec3 kickForce) = 0;

    virtual int GetManagedNPCCount() const = 0;
    /// Someone lives and is on his feet.
    virtual bool IsNPCAllRight(int id) const = 0;
    virtual float GetNPCHealth(int id, float& maxHealth) const = 0;
    virtual Vec3 GetNPCPosition(int id, Vec3& headOffset) const = 0;
    virtual Object* GetTargetTransform(int id) const = 0;
    virtual bool NeedDisplayNPCHealthBar(int id) const = 0;

    /// Whom that one attacks.
    virtual NPCTarget GetBestTargetForNPC(int idNPC) = 0;
};

/// What quests and camps change about single people.
class INPCSettings : public virtual IBean {
public:
    virtual void SetNPCBehaviour(int idNPC, NPCBehaviourType behaviourType) = 0;
    virtual void SetNPCRemovableInactiveSector(int idNPC, bool removableInactiveSector) = 0;
    virtual void SetMapIconForNPC(int id, MapIconType iconType) = 0;
    virtual MapIconType GetMapIconTypeForNPC(int id) const = 0;
    virtual void SetNPCHealthMultipler(int id, float multipler) = 0;
    virtual void SetForceWeaponToNPC(int id, const std::string& weaponName) = 0;
    virtual void ToggleWeaponNPC(int id, const std::string& weaponName, bool isActive) = 0;
    virtual void SetNPCAdditionalActivityPriority(int id, int priority) = 0;
    virtual void AddAttackerIDtoNPC(int npcID, int attackerID) = 0;
    /// Whoever attacks the one has attacked the other.
    virtual void LinkNPCTargetsList(int sourceID, int targetID) = 0;
    virtual void SetNPCAreaSettings(int npcID, const Area::AreaReputationContainer& newSettings) = 0;
    /// What is done to that one is no crime.
    virtual void DisableCriminalForNPC(int npcID) = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
