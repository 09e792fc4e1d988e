#include "quests/helpers/QuestCustomPrefabHelper.h"

#include "quests/helpers/Leftovers.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestCustomPrefabHelper::SpawnCustomPrefab(const Template& prefab, Vec3 pos, Quat rot) {
    spawned.emplace_back(&poolManager->GetFromPool(prefab, pos, rot));
}

void QuestCustomPrefabHelper::LoadPrefabFromResources(const std::string& resourceName, Object& parent) {
    const auto arrive = [this, asked = requests, place = Ref<Object>(&parent)](Object* object) {
        if (!object) return;
        if (asked != requests || !place) return resourceLoadManager->UnloadResource(object);
        object->SetParent(place.Get(), Keep::LocalPose);
        object->Pose().SetLocalPosition({});
        object->Pose().SetLocalRotation({});
        loaded.emplace_back(object);
    };
    resourceLoadManager->LoadResource(resourceName, arrive, EventContextType::Scene);
}

void QuestCustomPrefabHelper::Remove(const std::vector<Ref<Object>>& things) {
    for (const Ref<Object>& each : things) {
        if (each) poolManager->ReturnToPool(each.Get());
    }
}
void QuestCustomPrefabHelper::RemoveSpawnedPrefabs() {
    Remove(std::exchange(spawned, {}));
    for (const Ref<Object>& each : std::exchange(loaded, {})) {
        if (each) resourceLoadManager->UnloadResource(each.Get());
    }
}

void QuestCustomPrefabHelper::ResetHelper() {
    Remove(std::exchange(left, std::exchange(spawned, {})));
    RemoveSpawnedPrefabs();
    ++requests;
}
void QuestCustomPrefabHelper::TidyUp() { Remove(TakeUnseen(left, *gameCamera)); }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
