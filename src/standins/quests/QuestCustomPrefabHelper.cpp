#include "quests/helpers/QuestCustomPrefabHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestCustomPrefabHelper::SpawnCustomPrefab(const Template&, Vec3, Quat) {}
void QuestCustomPrefabHelper::LoadPrefabFromResources(const std::string&, Object&) {}
void QuestCustomPrefabHelper::RemoveSpawnedPrefabs() {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
