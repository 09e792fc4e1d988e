#include "quests/helpers/QuestBossHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestBossHelper::SpawnQuestBoss(const std::string&, Vec3, Quat, const Tasks::BossTaskInfoContainer&) { return -1; }
bool QuestBossHelper::IsIDQuestBoss(int) const { return false; }
int QuestBossHelper::GetSpawnedQuestBossCount() const { return 0; }
std::vector<int> QuestBossHelper::GetBossesIDs() const { return {}; }
bool QuestBossHelper::RemoveBossFromQuest(int) { return false; }
void QuestBossHelper::RemoveAllBossesFromQuest() {}
void QuestBossHelper::TeleportBosses(Vec3, Quat) {}
void QuestBossHelper::ToggleBosses(bool) {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
