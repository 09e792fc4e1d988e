#pragma once

#include <algorithm>
#include <map>

#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/sectormanager/SectorHelper.h"

namespace Vontra::Zan::Mission::SectorManager {

/// Knows which of a location's things lie in active sectors. The first location that loads has them, on a root object
/// with a `Helper`, which is a SectorHelper<T>.
template <class T, class Helper>
class HelperManager : public Component, public virtual IPostResolved {
public:
    void PostResolved() override {
        sectorManager->AddListener<SectorActivateEvent>(On<&HelperManager::SectorActivateHandler>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&HelperManager::SectorDeactivateHandler>(this));
        activeSectors = sectorManager->GetAllActiveSectors();
        loadSceneManager->AddListener<LoadSceneEvent>(On<&HelperManager::LoadSceneHandler>(this));
    }

protected:
    using Objects = std::vector<Ref<T>>;

    /// The things of a location have just become known.
    virtual void UpdateSectorContainersHandler() {}

    const Objects& ActiveObjects() const { return activeObjects; }
    const Objects& AllObjects() const { return allObjects; }
    /// Whether it stood in a sector that is active, and still does.
    bool ObjectIsActivated(const T& obj) const {
        const int sector = sectorManager->FindSector(obj.Pose().Position());
        const auto& objects = GetObjectsInSector(sector);
        return std::find(activeSectors.begin(), activeSectors.end(), sector) != activeSectors.end() &&
               std::any_of(objects.begin(), objects.end(), [&](const Ref<T>& each) { return each.Get() == &obj; });
    }
    const Objects& GetObjectsInSector(int sector) const {
        static const Objects none;
        const auto found = sectorContainers.find(sector);
        return found == sectorContainers.end() ? none : found->second;
    }
    Objects GetObjectsInSectors(const std::vector<int>& sectors) const {
        Objects objects;
        for (const int sector : sectors) {
            const Objects& here = GetObjectsInSector(sector);
            objects.insert(objects.end(), here.begin(), here.end());
        }
        return objects;
    }

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

private:
    void LoadSceneHandler(const SceneEventParametrs& parameters) {
        if (!allObjects.empty() || parameters.sceneContainer->sceneType != SceneType::Location) return;
        for (Object* root : parameters.scene->Roots()) {
            Helper* const helper = FindComponent<Helper>(*root);
            if (!helper) continue;
            allObjects = helper->GetAllObjects();
            for (const Ref<T>& each : allObjects) {
                sectorContainers[sectorManager->FindSector(each->Pose().Position())].push_back(each);
            }
            activeObjects = GetObjectsInSectors(activeSectors);
            return UpdateSectorContainersHandler();
        }
    }
    void SectorActivateHandler(const SectorEventParametrs& parameters) {
        activeSectors.insert(activeSectors.end(), parameters.Sectors.begin(), parameters.Sectors.end());
        const Objects more = GetObjectsInSectors(parameters.Sectors);
        activeObjects.insert(activeObjects.end(), more.begin(), more.end());
    }
    void SectorDeactivateHandler(const SectorEventParametrs& parameters) {
        for (const int sector : parameters.Sectors) std::erase(activeSectors, sector);
        activeObjects = GetObjectsInSectors(activeSectors);
    }

    std::vector<int> activeSectors;
    std::map<int, Objects> sectorContainers;
    Objects allObjects, activeObjects;
};

}  // namespace Vontra::Zan::Mission::SectorManager

namespace Vontra {
using Zan::Mission::SectorManager::HelperManager;
}
