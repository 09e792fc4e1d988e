#include <algorithm>

#include "core/Manager.h"
#include "engine/data/Assets.h"
#include "engine/objects/Routine.h"
#include "services/assetdeliverymanager/IAssetDeliveryManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/loadscene/ScenesDatabase.h"
#include "services/networkresources/INetworkResourcesManager.h"

namespace Vontra::Zan::Global::LoadScene {

class LoadSceneManager final : public Component, public virtual ILoadSceneManager, public virtual IPostResolved {
    COMPONENT()

    Inject<Scenes> scenes;
    Inject<INetworkResourcesManager> networkResourcesManager;
    Inject<IAssetDeliveryManager> assetDeliveryManager;
    Inject<ILoadingView> loadingView;

    Asset<ScenesDatabase> FIELD(scenesDatabase);

    std::string currentLoadedLocation, currentLoadedMission;
    std::vector<std::string> loadingScenes;

    /// They wait for this one.
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }

    void PostResolved() override {
        scenes->loadedSignal.Listen(*this, [this](Scene& scene, LoadMode loadMode) { OnSceneLoad(scene, loadMode); });
        scenes->unloadedSignal.Listen(*this, [this](Scene& scene) { OnSceneUnload(scene); });
        const SceneContainer* const active = FindContainer(scenes->Active().Name());
        if (active && active->sceneType == SceneType::Mission) currentLoadedMission = active->SceneName;
    }

    void LoadScene(const std::string& sceneName, LoadMode loadMode) override {
        if (IsLoading(sceneName)) return;
        const SceneContainer& container = GetContainer(sceneName);
        // What can fail comes first, while the scenes to be replaced are still there.
        const std::string sceneToLoad = IsSceneReady(sceneName) ? FindSceneToLoad(container) : std::string();
        if (sceneToLoad.empty()) throw std::runtime_error("Try load not downloaded scene");

        RaiseEvent<BeforeLoadSceneEvent>({nullptr, &container, loadMode});
        if (std::string* const current = CurrentOfType(container.sceneType)) {
            if (*current == container.SceneName) return;
            if (!current->empty()) UnloadScene(*current);
            *current = container.SceneName;
        }
        if (container.sceneType != SceneType::SubLocation) loadingView->Open(container.SceneName);
        loadingScenes.push_back(container.SceneName);
        Start(Load(container, sceneToLoad, loadMode));
    }

    Routine Load(const SceneContainer& container, std::string sceneToLoad, LoadMode loadMode) {
        if (assetDeliveryManager->IsSceneInBundle(container.SceneName)) {
            SceneBundleStatus pack;
            while (!(pack = assetDeliveryManager->LoadSceneBundle(container.SceneName)).isLoaded) co_await NextFrame();
            sceneToLoad = pack.bundleSceneName;
        }
        const std::shared_ptr<SceneOperation> operation = scenes->Load(sceneToLoad, loadMode, PaceOf(&container));
        co_await Until([&] { return operation->IsDone(); });
        if (!operation->HasFailed()) co_return;
        std::erase(loadingScenes, container.SceneName);
        Forget(container);
        if (container.sceneType != SceneType::SubLocation) loadingView->Close();
        RaiseEvent<LoadSceneFailedEvent>({nullptr, &container, loadMode});
    }

    bool UnloadScene(const std::string& sceneName) override {
        if (IsLoading(sceneName)) return false;
        if (assetDeliveryManager->IsSceneInBundle(sceneName) && !assetDeliveryManager->IsSceneBundleLoaded(sceneName)) {
            return true;  // it can't be there
        }
        Scene* const scene = scenes->Find(sceneName);
        if (!scene) return false;
        const SceneContainer* const container = FindContainer(sceneName);
        RaiseEvent<BeforeUnloadSceneEvent>({scene, container, LoadMode::Single});
        scenes->Unload(*scene, PaceOf(container));
        return true;
    }
    /// Parts of the city come and go while one plays.
    static Pace PaceOf(const SceneContainer* container) {
        return container && container->sceneType == SceneType::SubLocation ? Pace::InPieces : Pace::AtOnce;
    }

    void OnSceneLoad(Scene& scene, LoadMode loadMode) {
        std::erase(loadingScenes, scene.Name());
        const SceneContainer* const container = FindContainer(scene.Name());
        if (container && container->sceneType == SceneType::Location && !container->IsFromNetwork()) {
            scenes->SetActive(scene);
        }
        RaiseEvent<LoadSceneEvent>({&scene, container, loadMode});
    }

    void OnSceneUnload(Scene& scene) {
        const SceneContainer* const container = FindContainer(scene.Name());
        if (!container) return;
        Forget(*container);
        RaiseEvent<UnloadSceneEvent>({&scene, container, LoadMode::Single});
    }

    void Forget(const SceneContainer& container) {
        std::string* const current = CurrentOfType(container.sceneType);
        if (current && *current == container.SceneName) current->clear();
    }

    bool IsSceneReady(const std::string& sceneName) override {
        const SceneContainer& container = GetContainer(sceneName);
        return !container.IsFromNetwork() || BundleStatus(container, AutoStartDownload::No).isDownloaded;
    }
    bool IsBundleScene(const std::string& sceneName) const override { return GetContainer(sceneName).IsFromNetwork(); }
    DownloadStatus GetSceneDownloadStatus(const std::string& sceneName, AutoStartDownload autoStart) override {
        const SceneContainer& container = GetContainer(sceneName);
        return container.HasBundle() ? BundleStatus(container, autoStart) : DownloadStatus{true, 1, false};
    }
    DownloadStatus BundleStatus(const SceneContainer& container, AutoStartDownload autoStart) {
        return networkResourcesManager->GetSceneBundleDownloadedStatus(container.BundleName, autoStart);
    }

    /// Empty when its bundle can't be opened.
    std::string FindSceneToLoad(const SceneContainer& container) {
        return container.IsFromNetwork() ? networkResourcesManager->GetSceneFromBundle(container.BundleName)
                                         : container.SceneName;
    }

    const std::string& GetCurrentMissionName() const override { return currentLoadedMission; }
    const std::string& GetCurrentLocationName() const override { return currentLoadedLocation; }
    /// Null for types of which there may be any number.
    std::string* CurrentOfType(SceneType type) {
        if (type == SceneType::Mission) return &currentLoadedMission;
        return type == SceneType::Location ? &currentLoadedLocation : nullptr;
    }

    bool IsLoading(const std::string& sceneName) const {
        return std::find(loadingScenes.begin(), loadingScenes.end(), sceneName) != loadingScenes.end();
    }
    const SceneContainer* FindContainer(const std::string& sceneName) const {
        return scenesDatabase->GetSceneContainerByName(sceneName);
    }
    const SceneContainer& GetContainer(const std::string& sceneName) const {
        if (const SceneContainer* found = FindContainer(sceneName)) return *found;
        throw std::runtime_error("Not found scene with name: '" + sceneName + "' in database!");
    }
};

}  // namespace Vontra::Zan::Global::LoadScene
