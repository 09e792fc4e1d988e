#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/objects/Search.h"
#include "engine/objects/Templates.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/resourceloader/IResourceComponent.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "services/resourceloader/ResourceInfo.h"

namespace Vontra::Zan::Common::ResourceLoader {

class ResourceLoadManager final : public Component, public virtual IResourceLoadManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<Templates> templates;
    Inject<Scenes> scenes;

    struct Request {
        std::string resource;
        Action<void(Object*)> onLoad;
        EventContextType contextType;
    };
    OrderedMap<std::string, const ResourceInfo*> resourceInfos;
    std::vector<Request> resourceRequests;

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&ResourceLoadManager::OnSceneUnload>(this));
        for (const ResourceInfo* info : databaseManager->GetAllInfoByType<ResourceInfo>()) {
            resourceInfos.Add(info->GetName(), info);
        }
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType != SceneType::Mission) return;
        std::erase_if(resourceRequests,
                      [](const Request& request) { return request.contextType == EventContextType::Scene; });
    }

    void LoadResource(const std::string& resourceName, Action<void(Object*)> onLoad,
                      EventContextType contextType) override {
        if (const ResourceInfo* const* info = resourceInfos.Find(resourceName)) {
            resourceRequests.push_back({(*info)->resource, std::move(onLoad), contextType});
        }
    }

    /// One a frame, so that many at once make no frame long.
    void OnFrame() override {
        if (resourceRequests.empty()) return;
        const Request request = std::move(resourceRequests.front());
        resourceRequests.erase(resourceRequests.begin());
        request.onLoad(Make(request));
    }
    Object* Make(const Request& request) {
        try {
            const bool isGlobal = request.contextType == EventContextType::Global;
            Object& object = templates->Get(request.resource).Copy(isGlobal ? scenes->Permanent() : scenes->Active());
            for (IResourceComponent* each : ComponentsBelow<IResourceComponent>(object, Inactive::Included)) {
                each->Init();
            }
            return &object;
        } catch (const DataError& error) {
            LogError(error.what());
            return nullptr;
        }
    }

    void UnloadResource(Object* resource) override {
        if (!resource) return;
        for (IResourceComponent* each : ComponentsBelow<IResourceComponent>(*resource, Inactive::Included))
            each->DeInit();
        resource->Destroy();
    }
};

}  // namespace Vontra::Zan::Common::ResourceLoader
