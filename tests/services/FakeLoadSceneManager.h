/*
 * Stands in for the scene loader by keeping a list of names in place of scenes. Loading and
 * unloading change only that list and raise no event; a test that wants listeners to hear of a
 * scene calls Announce itself.
 */
#pragma once

#include "services/loadscene/ILoadSceneManager.h"

/// Has no scenes, but says that some have come or gone.
struct FakeLoadSceneManager : Vontra::ILoadSceneManager {
    using SceneContainer = Vontra::SceneContainer;

    template <class Event>
    void Announce(Vontra::SceneType type, const std::string& name = {}, engine::Scene* scene = nullptr) {
        // The container is a local, so the pointer in the event is good only until Announce
        // returns.
        SceneContainer container;
        container.SceneName = name;
        container.sceneType = type;
        RaiseEvent<Event>({scene, &container, engine::LoadMode::Single});
    }

    void LoadScene(const std::string& sceneName, engine::LoadMode) override { loaded.push_back(sceneName); }
    // Erases all entries of that name, so one unload undoes two loads; false if there was none.
    bool UnloadScene(const std::string& sceneName) override { return std::erase(loaded, sceneName) > 0; }
    bool IsSceneReady(const std::string&) override { return true; }
    bool IsBundleScene(const std::string&) const override { return false; }
    Vontra::DownloadStatus GetSceneDownloadStatus(const std::string&, Vontra::AutoStartDownload) override {
        return {true, 1};
    }
    const std::string& GetCurrentMissionName() const override { return mission; }
    const std::string& GetCurrentLocationName() const override { return location; }

    std::vector<std::string> loaded;
    std::string mission, location;
};
