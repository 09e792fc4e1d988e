#pragma once

#include <string>
#include <vector>

#include "engine/math/Vec3.h"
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
};

/// People who belong to the quest. They don't vanish while the player is far away.
class QuestNpcHelper : public Helper {
public:
    virtual int SpawnQuestNPC(const Tasks::QwestNPCSpawn& spawn);  ///< his id
    virtual bool IsIDQuestNPC(int id) const;
    virtual const QuestNpcStatus* GetQuestNPCStatusByID(int id) const;  ///< or null
    virtual int GetSpawnedQuestNPCCount() const;
    virtual std::vector<int> GetIdCache() const;  ///< in the order in which they came; also those who are dead
    virtual Vec3 GetNPCPosition(int id, Vec3& pointerOffset) const;
    virtual Object* GetTargetNpcTransform(int targetNPCid) const;  ///< or null
    /// He runs away and can vanish again. False: he wasn't one of them.
    virtual bool RemoveNpcFromQuest(int id);
    virtual void RemoveAllNpcsFromQuest();
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
