#include "quests/helpers/QuestCustomPrefabHelper.h"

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

void QuestCustomPrefabHelper::RemoveSpawnedPrefabs() {
    for (const Ref<Object>& each : std::exchange(spawned, {})) {
        if (each) poolManager->ReturnToPool(each.Get());
    }
    for (const Ref<Object>& each : std::exchange(loaded, {})) {
        if (each) resourceLoadManager->UnloadResource(each.Get());
    }
}

void QuestCustomPrefabHelper::ResetHelper() {
    RemoveSpawnedPrefabs();
    ++requests;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
