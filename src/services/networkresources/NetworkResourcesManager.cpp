#include <algorithm>
#include <filesystem>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "engine/data/Value.h"
#include "engine/objects/Bundles.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Templates.h"
#include "engine/objects/Time.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/http/Http.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/networkresources/BundleFile.h"
#include "services/networkresources/INetworkResourcesManager.h"

namespace Vontra::Zan::Global::NetworkResources {

namespace fs = std::filesystem;

namespace {

struct ContentBundle {
    std::string FIELD(BundleName);
    std::string FIELD(BundleURL);
    std::string FIELD(PathToStandaloneBundle);  // a file or folder of one's own, in place of the download
};

struct SceneBundle : ContentBundle {
    std::vector<std::string> FIELD(ContentBundlesNames);  // that the scene needs
};

}  // namespace

class NetworkResourcesManager final : public Component,
                                      public virtual INetworkResourcesManager,
                                      public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<Bundles> bundles;
    Inject<Scenes> scenes;
    Inject<Templates> templates;
    Inject<Device> device;
    Inject<Http> http;
    Inject<Time> time;

    std::vector<ContentBundle> FIELD(ContentBundles);
    std::vector<SceneBundle> FIELD(SceneBundles);
    bool FIELD(deleteUnusedBundles);  // from the disk, at the start
    bool FIELD(ignoreStandaloneBundles);

    using Files = std::vector<BundleFile*>;

    OrderedMap<std::string, BundleFile> files;  // by the name that they are saved under, or their own path
    OrderedMap<std::string, BundleFile*> contentBundlesDict;
    OrderedMap<std::string, Files> sceneBundlesDict;  // the scene's own file comes first

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&NetworkResourcesManager::SceneUnload>(this));
        std::error_code ignored;  // then nothing can be downloaded
        fs::create_directories(GetBundleDirectory(), ignored);
        for (const ContentBundle& bundle : ContentBundles) {
            if (!contentBundlesDict.Add(bundle.BundleName, &AddFile(bundle)))
                Refuse(bundle, "there are two of that name");
        }
        for (const SceneBundle& bundle : SceneBundles) {
            Files all{&AddFile(bundle)};
            for (const std::string& name : bundle.ContentBundlesNames) all.push_back(&GetContentFile(name));
            if (!sceneBundlesDict.Add(bundle.BundleName, all)) Refuse(bundle, "there are two of that name");
        }
        if (deleteUnusedBundles) DeleteUnusedBundles();
    }

    BundleFile& AddFile(const ContentBundle& bundle) {
        const BundleTools tools{*bundles, *http, *device, *time};
        const std::string& ownPath = bundle.PathToStandaloneBundle;
        if (!ignoreStandaloneBundles && !ownPath.empty()) {
            files.Add(ownPath, BundleFile(tools, {}, ownPath));
            return *files.Find(ownPath);
        }
        const std::string name = NameToSave(bundle);
        files.Add(name, BundleFile(tools, bundle.BundleURL, GetBundleDirectory() / name));
        BundleFile& file = *files.Find(name);
        if (file.Address() != bundle.BundleURL) Refuse(bundle, "another address has the same file name");
        return file;
    }

    /// The address may come from elsewhere, so its last part has to be a plain file name.
    static std::string NameToSave(const ContentBundle& bundle) {
        const std::string name = bundle.BundleURL.substr(bundle.BundleURL.rfind('/') + 1);
        if (name.empty() || name == "." || name == ".." || name.find('\\') != std::string::npos) {
            Refuse(bundle, "its address doesn't end in a file name");
        }
        return name;
    }

    [[noreturn]] static void Refuse(const ContentBundle& bundle, const std::string& reason) {
        throw std::runtime_error("bundle '" + bundle.BundleName + "' can't be used: " + reason);
    }

    fs::path GetBundleDirectory() const { return fs::path(device->DataFolder()) / "Bundles"; }

    void DeleteUnusedBundles() {
        std::error_code ignored;
        std::vector<fs::path> unused;
        for (const fs::directory_entry& file : fs::directory_iterator(GetBundleDirectory(), ignored)) {
            const fs::path name = file.path().filename();
            if (!files.Find(name.string()) && !files.Find(name.stem().string())) unused.push_back(file.path());
        }
        for (const fs::path& path : unused) fs::remove(path, ignored);
    }

    BundleFile& GetContentFile(const std::string& bundleName) {
        if (BundleFile* const* found = contentBundlesDict.Find(bundleName)) return **found;
        throw std::runtime_error("Bundle with name '" + bundleName + "' doesn't exist.");
    }
    const Files& GetSceneFiles(const std::string& sceneBundleName) {
        if (const Files* found = sceneBundlesDict.Find(sceneBundleName)) return *found;
        throw std::runtime_error("Scene bundle with name '" + sceneBundleName + "' doesn't exist.");
    }

    DownloadStatus GetContentBundleDownloadedStatus(const std::string& bundleName,
                                                    AutoStartDownload autoStart) override {
        return GetContentFile(bundleName).GetStatus(autoStart);
    }
    DownloadStatus GetSceneBundleDownloadedStatus(const std::string& sceneBundleName,
                                                  AutoStartDownload autoStart) override {
        return StatusOf(GetSceneFiles(sceneBundleName), autoStart);
    }
    DownloadStatus GetAllBundlesDownloadedStatus(AutoStartDownload autoStart) override {
        Files all;
        for (auto& [name, file] : files) all.push_back(&file);
        return StatusOf(all, autoStart);
    }

    static DownloadStatus StatusOf(const Files& several, AutoStartDownload autoStart) {
        if (several.empty()) return {true, 1, false};
        DownloadStatus whole{true, 0, false};
        for (BundleFile* file : several) {
            const DownloadStatus status = file->GetStatus(autoStart);
            whole.isDownloaded &= status.isDownloaded;
            whole.isFailed |= status.isFailed;
            whole.progress += status.progress;
        }
        whole.progress /= static_cast<float>(several.size());
        return whole;
    }

    std::string GetSceneFromBundle(const std::string& sceneBundleName) override {
        const Files& sceneFiles = GetSceneFiles(sceneBundleName);
        if (!StatusOf(sceneFiles, AutoStartDownload::Yes).isDownloaded) return {};
        BundleFile& own = *sceneFiles.front();
        bool isWhole = true;
        for (BundleFile* file : sceneFiles) isWhole &= file->Open();
        if (isWhole && !own.Scenes().empty()) return own.Scenes().front();
        if (isWhole) own.Reject("it has no scene");
        own.Close();
        CloseUnusedContent();
        return {};
    }

    void ReadObject(const std::string& bundleName, const std::string& objectName, const Type& type,
                    void* object) override {
        BundleFile& file = GetContentFile(bundleName);
        if (!file.GetStatus(AutoStartDownload::Yes).isDownloaded || !file.Open()) return;
        ObjectReader reader(bundleName, *templates);
        type.read(objectName, object, reader);
        CloseUnusedContent();
        if (!reader.Mistakes().empty()) {
            throw std::runtime_error("Bundle with name '" + bundleName + "' not contains object with name '" +
                                     objectName + "' ");
        }
    }

    void SceneUnload(const SceneEventParametrs& parameters) {
        const SceneContainer& container = *parameters.sceneContainer;
        const Files* const sceneFiles =
            container.IsFromNetwork() ? sceneBundlesDict.Find(container.BundleName) : nullptr;
        if (!sceneFiles || scenes->Find(parameters.scene->Name())) return;  // it may be on its way back
        sceneFiles->front()->Close();
        CloseUnusedContent();
    }

    /// Content stays open as long as a scene needs it.
    void CloseUnusedContent() {
        for (auto& [name, file] : contentBundlesDict) {
            bool isNeeded = false;
            for (const auto& [sceneName, sceneFiles] : sceneBundlesDict) {
                isNeeded |= sceneFiles.front()->IsOpen() &&
                            std::find(sceneFiles.begin(), sceneFiles.end(), file) != sceneFiles.end();
            }
            if (!isNeeded) file->Close();
        }
    }
};

}  // namespace Vontra::Zan::Global::NetworkResources
