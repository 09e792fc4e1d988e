#include <algorithm>

#include "core/Manager.h"
#include "engine/data/Assets.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/loadscene/ScenesDatabase.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::GameMode {

class GameModeManager final : public Component, public virtual IGameModeManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;

    Asset<ScenesDatabase> FIELD(scenesDatabase);

    std::string currentGameMode = GameModeType::None;
    const SceneLink* lastSceneLink = nullptr;  // of the mode that was started last

    /// With them it can load a mission at once.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<ILoadSceneManager, IPreferenceManager, ILoadingView, ICanvasManager>();
    }
    void PostResolved() override {
        if (!loadSceneManager->IsAnyMissionSceneLoaded()) return;
        // The program began right in a mission.
        currentGameMode = scenesDatabase->GetGameModeForMissionScene(loadSceneManager->GetCurrentMissionName());
        loadSceneManager->LoadScene(ScenesOf(currentGameMode).LocationScene, LoadMode::Additive);
    }

    void ContinueGame() override {
        if (currentGameMode != GameModeType::None) return;
        const bool isTutorialPassed = preferenceManager->LoadValue("TutorialIsPassedKey", false);
        RunGameMode(isTutorialPassed ? GameModeType::GlobalGame : GameModeType::Tutorial);
    }

    void RunGameMode(const std::string& modeType) override {
        if (modeType == currentGameMode) return;
        if (modeType == GameModeType::None) {
            const SceneLink& link = ScenesOf(currentGameMode);
            loadSceneManager->UnloadScene(link.MissionScene);
            loadSceneManager->UnloadScene(link.LocationScene);
        } else {
            lastSceneLink = &ScenesOf(modeType);
            loadSceneManager->AddListener<LoadSceneEvent>(On<&GameModeManager::OnSceneLoad>(this),
                                                          EventContextType::Global);
            loadSceneManager->LoadScene(lastSceneLink->MissionScene, LoadMode::Single);
        }
        currentGameMode = modeType;
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->SceneName != lastSceneLink->MissionScene) return;
        loadSceneManager->RemoveListener<LoadSceneEvent>(On<&GameModeManager::OnSceneLoad>(this),
                                                         EventContextType::Global);
        loadSceneManager->LoadScene(lastSceneLink->LocationScene, LoadMode::Additive);
    }

    const std::string& CurrentGameMode() const override { return currentGameMode; }

    bool IsGameModeReady(const std::string& modeType) override {
        const SceneLink& link = ScenesOf(modeType);
        return loadSceneManager->IsSceneReady(link.MissionScene) && loadSceneManager->IsSceneReady(link.LocationScene);
    }

    DownloadStatus GetGameModeDownloadStatus(const std::string& modeType, AutoStartDownload autoStart) override {
        if (IsGameModeReady(modeType)) return {true, 1, false};
        const SceneLink& link = ScenesOf(modeType);
        const DownloadStatus mission = loadSceneManager->GetSceneDownloadStatus(link.MissionScene, autoStart);
        const DownloadStatus location = loadSceneManager->GetSceneDownloadStatus(link.LocationScene, autoStart);
        return {mission.isDownloaded && location.isDownloaded, std::min(mission.progress, location.progress),
                mission.isFailed || location.isFailed};
    }

    const SceneLink& ScenesOf(const std::string& modeType) const {
        return scenesDatabase->GetScenesForGameMode(modeType);
    }
};

}  // namespace Vontra::Zan::Global::GameMode
