#pragma once

#include <string>
#include <vector>

#include "core/container/Inject.h"
#include "engine/math/Quat.h"
#include "npc/boss/IBossManager.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct BossTaskInfoContainer;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Giants who belong to the quest.
class QuestBossHelper final : public Helper {
public:
    int SpawnQuestBoss(const std::string& bossName, Vec3 pos, Quat rot,
                       const Tasks::BossTaskInfoContainer& infoContainer);  ///< his id
    bool IsIDQuestBoss(int id) const;
    int GetSpawnedQuestBossCount() const;
    std::vector<int> GetBossesIDs() const;  ///< in the order in which they came; also those who are dead
    void ForgetBoss(int id);                ///< the quest does; he stays where he is
    bool RemoveBossFromQuest(int id);       ///< and from the world; false: he wasn't one of them
    void RemoveAllBossesFromQuest();
    void TeleportBosses(Vec3 position, Quat rotation);
    void ToggleBosses(bool status);  ///< hidden ones wait

    void ResetHelper() override { RemoveAllBossesFromQuest(); }

private:
    Inject<IBossManager> bossManager;
    std::vector<int> bosses;  // in the order in which they came
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
