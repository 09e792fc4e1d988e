#include "quests/helpers/QuestBossHelper.h"

#include <algorithm>

#include "npc/QuestSpawns.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestBossHelper::SpawnQuestBoss(const std::string& bossName, Vec3 pos, Quat rot,
                                    const BossTaskInfoContainer& infoContainer) {
    return bosses.emplace_back(bossManager->SpawnBoss(bossName, pos, rot, infoContainer));
}

bool QuestBossHelper::IsIDQuestBoss(int id) const { return std::ranges::count(bosses, id) > 0; }
int QuestBossHelper::GetSpawnedQuestBossCount() const { return static_cast<int>(bosses.size()); }
std::vector<int> QuestBossHelper::GetBossesIDs() const { return bosses; }

void QuestBossHelper::ForgetBoss(int id) { std::erase(bosses, id); }
bool QuestBossHelper::RemoveBossFromQuest(int id) {
    if (std::erase(bosses, id) == 0) return false;
    bossManager->RemoveBoss(id);
    return true;
}

void QuestBossHelper::RemoveAllBossesFromQuest() {
    for (const int id : GetBossesIDs()) RemoveBossFromQuest(id);
}

void QuestBossHelper::TeleportBosses(Vec3 position, Quat rotation) {
    for (const int id : GetBossesIDs()) bossManager->TeleportBoss(id, position, rotation);
}

void QuestBossHelper::ToggleBosses(bool status) {
    for (const int id : GetBossesIDs()) bossManager->ToggleBoss(id, status);
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
