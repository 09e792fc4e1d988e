#pragma once

#include <string>
#include <vector>

#include "core/container/Inject.h"
#include "engine/math/Vec3.h"
#include "engine/objects/Time.h"
#include "npc/INPCManager.h"
#include "quests/helpers/Helper.h"

namespace engine {
class Object;
}
namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct QwestNPCSpawn;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

struct QuestNpcStatus {
    int Id = -1;
    bool IsAttachToAerostat = false;  ///< a balloon has hooked itself to him
    bool IsBindOnAerostat = false;    ///< the player pulls him along with a balloon
    bool IsWasKilled = false;
    Vec3 PlaceOfDeath;
};

/// People who belong to the quest. They don't vanish while the player is far away.
class QuestNpcHelper final : public Helper {
public:
    int SpawnQuestNPC(const Tasks::QwestNPCSpawn& spawn);  ///< his id
    bool IsIDQuestNPC(int id) const;
    const QuestNpcStatus* GetQuestNPCStatusByID(int id) const;  ///< or null
    int GetSpawnedQuestNPCCount() const;
    std::vector<int> GetIdCache() const;  ///< in the order in which they came; also those who are dead
    Vec3 GetNPCPosition(int id, Vec3& pointerOffset) const;
    Object* GetTargetNpcTransform(int targetNPCid) const;  ///< or null
    bool IsSomeoneFalling() const;                         ///< who has just been killed doesn't lie yet
    /// He runs away and can vanish again. False: he wasn't one of them.
    bool RemoveNpcFromQuest(int id);
    void RemoveAllNpcsFromQuest();

    void ResetHelper() override { RemoveAllNpcsFromQuest(); }
    void NpcKilledAction(int npcID, int killerID, Vec3 position, Fraction::FractionType fraction) override;
    void NPCWasAttachAerostat(int npcID) override { Mark(npcID, &QuestNpcStatus::IsAttachToAerostat, true); }
    void NPCWasDetachAerostat(int npcID) override { Mark(npcID, &QuestNpcStatus::IsAttachToAerostat, false); }
    void AerostatBind(int id) override { Mark(id, &QuestNpcStatus::IsBindOnAerostat, true); }
    void AerostatBrakeBind(int id) override { Mark(id, &QuestNpcStatus::IsBindOnAerostat, false); }

private:
    QuestNpcStatus* Find(int id);
    void Mark(int id, bool QuestNpcStatus::*what, bool value);

    Inject<INPCManager> npcManager;
    Inject<INPCSettings> npcSettings;
    Inject<Time> time;
    double fallEnd = 0;                  // s, when the last one who was killed lies
    std::vector<QuestNpcStatus> people;  // in the order in which they came
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
