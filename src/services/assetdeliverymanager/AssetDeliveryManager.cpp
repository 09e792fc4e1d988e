/*
 * Fetches the asset packs that hold scenes, opens them, and lets them go when their scenes are
 * gone. LoadSceneBundle is a small state machine driven by repeated calls: the first requests the
 * pack, later ones report progress, and the one that finds it loaded opens it. The state lives in
 * each scene's entry, as a request and an open bundle. Scene and batching events lead to Unload,
 * which clears both.
 */
#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/objects/Bundles.h"
#include "engine/platform/packs/AssetPacks.h"
#include "services/assetdeliverymanager/IAssetDeliveryManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/staticbatching/ISemistaticBatchingManager.h"

namespace Vontra::Zan::Global::AssetDeliveryManager {

namespace {

/// The pack that a scene comes in.
struct AssetDelivarySceneBundle {
    std::string FIELD(SceneName, "", "LocationSceneNames");
    std::string FIELD(BundleName, "", "BundleName");
    bool FIELD(DoNotUnload);  // its data stays when the scene goes

    // Null until the scene is first asked for, and again after a failure or an unload.
    std::shared_ptr<const AssetPack> Request;
    // Set only for a bundle that has at least one scene, so front() on its scenes is valid.
    std::shared_ptr<Bundle> LoadedBundle;
    bool isFailureLogged = false;
};

}  // namespace

class AssetDeliveryManager final : public Component,
                                   public virtual IAssetDeliveryManager,
                                   public virtual IPostResolved {
    COMPONENT()

    Inject<AssetPacks> assetPacks;
    Inject<Bundles> bundles;
    Inject<Scenes> scenes;
    Inject<ILoadSceneManager> loadSceneManager;
    InjectMission<ISemistaticBatchingManager> batchingManager;

    std::vector<AssetDelivarySceneBundle> FIELD(SceneBundles);

    void PostResolved() override {
        for (const AssetDelivarySceneBundle& bundle : SceneBundles) {
            // Find returns the first entry with the name, so a second entry with the same name
            // gets another address than its own and throws here.
            if (Find(bundle.SceneName) != &bundle) throw std::runtime_error("two packs for scene " + bundle.SceneName);
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&AssetDeliveryManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&AssetDeliveryManager::OnSceneUnload>(this));
    }

    bool IsSceneInBundle(const std::string& sceneName) const override { return Find(sceneName); }
    bool IsSceneBundleLoaded(const std::string& sceneName) const override {
        const AssetDelivarySceneBundle* const bundle = Find(sceneName);
        return bundle && bundle->LoadedBundle;
    }

    SceneBundleStatus LoadSceneBundle(const std::string& sceneName) override {
        AssetDelivarySceneBundle* const bundle = Find(sceneName);
        if (!bundle) throw std::runtime_error("Bundle with scene '" + sceneName + "' doesn't exist.");
        if (!bundle->Request) {
            bundle->Request = assetPacks->Request(bundle->BundleName);
            // The status of a new request is first looked at in the next call; this one reports
            // not loaded and progress 0.
            return {};
        }
        const AssetPack& pack = *bundle->Request;
        if (pack.status == AssetPack::Status::Loaded && !bundle->LoadedBundle) Open(*bundle, pack.folder);
        // Gives the first scene's name as the bundle has it, which is what the caller has to load.
        if (bundle->LoadedBundle) return {true, 1, bundle->LoadedBundle->Scenes().front()};
        if (pack.status == AssetPack::Status::OnItsWay) return {false, pack.progress, {}};
        // Reached when the pack has failed, or when it arrived but held no scenes.
        GiveUp(*bundle);
        return {};
    }

    void Open(AssetDelivarySceneBundle& bundle, const std::string& folder) {
        std::shared_ptr<Bundle> content = bundles->Open(folder);
        // A bundle without scenes is released on return, and the empty LoadedBundle makes the
        // caller give up.
        if (!content->Scenes().empty()) bundle.LoadedBundle = std::move(content);
    }

    /// The next query begins anew.
    static void GiveUp(AssetDelivarySceneBundle& bundle) {
        bundle.Request.reset();
        // The flag is never cleared, so a pack that fails on every retry is logged once.
        if (std::exchange(bundle.isFailureLogged, true)) return;
        LogWarning("the asset pack " + bundle.BundleName + " with the scene " + bundle.SceneName + " doesn't come");
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        // The batching manager belongs to a mission, so the listener is added when a mission scene
        // loads.
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Mission) return;
        batchingManager->AddListener<StaticBatchingDeinitedEvent>(
            On<&AssetDeliveryManager::OnStaticBatchingDeinited>(this));
    }
    void OnStaticBatchingDeinited(const StaticBatchingDeinitedEventParams& parameters) { Unload(parameters.SceneName); }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        // The data of a sublocation isn't dropped here; it goes when the batching manager tells
        // that it has finished with that scene.
        if (parameters.sceneContainer->sceneType != SceneType::SubLocation)
            Unload(parameters.sceneContainer->SceneName);
    }

    // Does nothing for scenes without a pack, for those marked to stay, and for packs that aren't
    // open, so a second event for the same scene is harmless.
    void Unload(const std::string& sceneName) {
        AssetDelivarySceneBundle* const bundle = Find(sceneName);
        if (!bundle || bundle->DoNotUnload || !bundle->LoadedBundle) return;
        if (scenes->Find(sceneName)) return;  // it is on its way back
        // With both cleared the entry is as it was at the start, and the next LoadSceneBundle
        // requests the pack again.
        bundle->LoadedBundle.reset();
        bundle->Request.reset();
    }

    const AssetDelivarySceneBundle* Find(const std::string& sceneName) const {
        for (const AssetDelivarySceneBundle& bundle : SceneBundles) {
            if (bundle.SceneName == sceneName) return &bundle;
        }
        return nullptr;
    }
    AssetDelivarySceneBundle* Find(const std::string& sceneName) {
        // The cast only takes off the const that as_const added, since this overload is called on
        // a non-const manager.
        return const_cast<AssetDelivarySceneBundle*>(std::as_const(*this).Find(sceneName));
    }
};

}  // namespace Vontra::Zan::Global::AssetDeliveryManager
