#pragma once

#include <string>

#include "engine/math/Quat.h"
#include "engine/objects/Template.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Things that are there as long as the quest.
class QuestCustomPrefabHelper : public Helper {
public:
    virtual void SpawnCustomPrefab(const Template& prefab, Vec3 pos, Quat rot);
    /// Comes some time later, and lies at the parent's place.
    virtual void LoadPrefabFromResources(const std::string& resourceName, Object& parent);
    virtual void RemoveSpawnedPrefabs();
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
