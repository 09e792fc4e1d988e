#pragma once

#include <string>
#include <vector>

#include "engine/math/Quat.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct BossTaskInfoContainer;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Giants who belong to the quest.
class QuestBossHelper : public Helper {
public:
    virtual int SpawnQuestBoss(const std::string& bossName, Vec3 pos, Quat rot,
                               const Tasks::BossTaskInfoContainer& infoContainer);  ///< his id
    virtual bool IsIDQuestBoss(int id) const;
    virtual int GetSpawnedQuestBossCount() const;
    virtual std::vector<int> GetBossesIDs() const;  ///< in the order in which they came; also those who are dead
    virtual bool RemoveBossFromQuest(int id);       ///< false: he wasn't one of them
    virtual void RemoveAllBossesFromQuest();
    virtual void TeleportBosses(Vec3 position, Quat rotation);
    virtual void ToggleBosses(bool status);  ///< hidden ones wait
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
