#include <map>

#include "core/Manager.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/render/StagePart.h"
#include "engine/render/models/StaticBatch.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/staticbatching/ISemistaticBatchingManager.h"
#include "world/staticbatching/SemiStaticBatchingHelper.h"

namespace Vontra::Zan::Mission::SemiStaticBatching {

namespace {

/// What the city itself is made of has no material of its own.
std::string MaterialOf(const Object& object) {
    const auto* const visual = FindComponent<engine::Visual>(object);
    return visual && visual->GetMaterial() ? visual->GetMaterial().Name() : "Paint";
}

}  // namespace

/// Groups the models of a scene that never move by their sectors and materials.
class SemiStaticBatchingManager final : public Component,
                                        public virtual ISemistaticBatchingManager,
                                        public virtual IPostResolved {
    COMPONENT()

    Inject<ISectorManager> sectorManager;
    Inject<ILoadSceneManager> loadSceneManager;

    using Volumes = std::vector<Ref<Object>>;
    std::map<std::string, Volumes> handlers;  // by scene

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&SemiStaticBatchingManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&SemiStaticBatchingManager::OnSceneUnload>(this));
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || !parameters.scene) return;
        const SceneType type = parameters.sceneContainer->sceneType;
        if (type != SceneType::Location && type != SceneType::SubLocation) return;
        for (const Object* root : parameters.scene->Roots()) {
            const auto* const helper = FindComponent<SemiStaticBatchingHelper>(*root);
            if (!helper) continue;
            Volumes volumes = BatchingBySector(helper->SectorStaticObjects);
            GlobalBatching(helper->StaticGlobal, volumes);
            std::swap(handlers[parameters.sceneContainer->SceneName], volumes);
            if (!volumes.empty()) Start(DeInit(parameters.sceneContainer->SceneName, std::move(volumes)));
            return;
        }
    }
    /// With nothing to take apart its data can go at once.
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::SubLocation) return;
        const std::string& name = parameters.sceneContainer->SceneName;
        const auto handler = handlers.extract(name);
        const bool isEverythingGone = !handler || handler.mapped().empty() || !Owner().IsActiveInHierarchy();
        if (isEverythingGone) return RaiseEvent<StaticBatchingDeinitedEvent>({name});
        Start(DeInit(name, std::move(handler.mapped())));
    }

    Volumes BatchingBySector(const std::vector<Ref<Object>>& objects) {
        std::map<std::pair<int, std::string>, std::vector<Object*>> groups;
        for (const Ref<Object>& each : objects) {
            if (each && FindComponent<engine::StagePart>(*each))
                groups[{sectorManager->FindSector(each->Pose().Position()), MaterialOf(*each)}].push_back(each.Get());
        }
        Volumes volumes;
        for (const auto& [key, group] : groups) {
            const auto& [sector, material] = key;
            const Vec3 center = sector == ISectorManager::OutOfNet ? Vec3() : sectorManager->GetSectorCenter(sector);
            volumes.emplace_back(&Combine("Volume_" + std::to_string(sector) + "_" + material, center, group));
        }
        return volumes;
    }
    void GlobalBatching(const std::vector<Ref<Object>>& objects, Volumes& volumes) {
        std::map<std::string, std::vector<Object*>> groups;
        for (const Ref<Object>& each : objects) {
            if (each && FindComponent<engine::StagePart>(*each)) groups[MaterialOf(*each)].push_back(each.Get());
        }
        for (const auto& [material, group] : groups)
            volumes.emplace_back(&Combine("GlobalStaticVolume_" + material, {}, group));
    }
    Object& Combine(const std::string& name, Vec3 center, const std::vector<Object*>& group) {
        Object& volume = Owner().GetScene().Create(name, &Owner());
        volume.Pose().SetPosition(center);
        volume.Add<engine::StaticBatch>().Combine(group);
        return volume;
    }

    /// One in two frames, the last one first. Who comes back meanwhile keeps his data.
    Routine DeInit(std::string sceneName, Volumes volumes) {
        for (; !volumes.empty(); volumes.pop_back()) {
            if (volumes.back()) volumes.back()->Destroy();
            co_await EndOfFrame();
            co_await EndOfFrame();
        }
        if (!handlers.contains(sceneName)) RaiseEvent<StaticBatchingDeinitedEvent>({sceneName});
    }
};

}  // namespace Vontra::Zan::Mission::SemiStaticBatching
