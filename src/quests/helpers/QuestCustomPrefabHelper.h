#pragma once

#include <string>

#include "combat/camera/IGameCamera.h"
#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Quat.h"
#include "engine/objects/Template.h"
#include "quests/helpers/Helper.h"
#include "services/resourceloader/IResourceLoadManager.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Things that are there as long as the quest, and then until the player is away or begins the next one.
class QuestCustomPrefabHelper final : public Helper {
public:
    void SpawnCustomPrefab(const Template& prefab, Vec3 pos, Quat rot);
    /// Comes some time later, and lies at the parent's place.
    void LoadPrefabFromResources(const std::string& resourceName, Object& parent);
    void RemoveSpawnedPrefabs();

    void ResetHelper() override;
    void TidyUp() override;

private:
    void Remove(const std::vector<Ref<Object>>& things);

    Inject<IGameCamera> gameCamera;
    Inject<IPoolManager> poolManager;
    Inject<IResourceLoadManager> resourceLoadManager;
    std::vector<Ref<Object>> spawned, loaded;
    std::vector<Ref<Object>> left;  // spawned by the quest before
    int requests = 0;               // rises with each reset: what was asked for before comes too late
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
