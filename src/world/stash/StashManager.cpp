#include <algorithm>
#include <map>

#include "core/Manager.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/pdo/PseudoDynamicObject.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/stash/IStashManager.h"
#include "world/staticbatching/SemiStaticBatchingHelper.h"

namespace Vontra::Zan::Mission::Stash {

class StashManager final : public Component, public virtual IStashManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::map<int, std::vector<Ref<Object>>> objectsMap;  // by sector
    bool isInited = false;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&StashManager::OnSceneLoad>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const bool isLocation =
            parameters.sceneContainer && parameters.sceneContainer->sceneType == SceneType::Location;
        if (!isLocation || !parameters.scene || isInited) return;
        for (const Object* root : parameters.scene->Roots()) {
            const auto* const helper = FindComponent<SemiStaticBatchingHelper>(*root);
            if (helper) return Init(helper->SectorStaticObjects);
        }
    }
    void Init(const std::vector<Ref<Object>>& objects) {
        isInited = true;
        for (const Ref<Object>& object : objects) {
            // What gives way has a manager of its own.
            if (!object || FindComponent<PseudoDynamicObject>(*object)) continue;
            const int sector = sectorManager->FindSector(object->Pose().Position());
            objectsMap[sector].push_back(object);
        }
        Start(SwitchOffFarOnes());
        sectorManager->AddListener<SectorActivateEvent>(On<&StashManager::SwitchOn>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&StashManager::SwitchOff>(this));
    }

    /// Once the ways of people lead round them.
    Routine SwitchOffFarOnes() {
        co_await NextFrame();
        co_await NextFrame();
        const std::vector<int> active = sectorManager->GetAllActiveSectors();
        for (const auto& [sector, objects] : objectsMap) {
            if (std::ranges::find(active, sector) == active.end()) Switch({sector}, false);
        }
    }

    void SwitchOn(const SectorEventParametrs& parameters) { Switch(parameters.Sectors, true); }
    void SwitchOff(const SectorEventParametrs& parameters) { Switch(parameters.Sectors, false); }
    void Switch(const std::vector<int>& sectors, bool isActive) {
        for (const int sector : sectors) {
            const auto found = objectsMap.find(sector);
            if (found == objectsMap.end()) continue;
            for (const Ref<Object>& object : found->second) {
                if (object) object->SetActive(isActive);
            }
        }
    }
};

}  // namespace Vontra::Zan::Mission::Stash
