#include "quests/helpers/QuestNpcHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestNpcHelper::SpawnQuestNPC(const Tasks::QwestNPCSpawn&) { return -1; }
bool QuestNpcHelper::IsIDQuestNPC(int) const { return false; }
const QuestNpcStatus* QuestNpcHelper::GetQuestNPCStatusByID(int) const { return nullptr; }
int QuestNpcHelper::GetSpawnedQuestNPCCount() const { return 0; }
std::vector<int> QuestNpcHelper::GetIdCache() const { return {}; }
Vec3 QuestNpcHelper::GetNPCPosition(int, Vec3&) const { return {}; }
Object* QuestNpcHelper::GetTargetNpcTransform(int) const { return nullptr; }
bool QuestNpcHelper::RemoveNpcFromQuest(int) { return false; }
void QuestNpcHelper::RemoveAllNpcsFromQuest() {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
