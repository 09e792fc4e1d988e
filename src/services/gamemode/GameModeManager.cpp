/*
 * Brings the scenes of the wanted game mode on and off, a step at a time. RunGameMode notes the
 * wish and, when the scenes are ready, starts ShowGameMode; a wish that comes in between waits
 * until OnFrame finds the stage Ready again. A mode loads its mission scene first, then
 * OnSceneLoad adds the location; the mode None unloads both. When a load fails, GiveUp unloads
 * what is there, and the player is told in the menu after that.
 */
#include <algorithm>

#include "core/Manager.h"
#include "core/container/Contexts.h"
#include "core/container/SceneContext.h"
#include "engine/data/Assets.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/loadscene/ScenesDatabase.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Global::GameMode {

class GameModeManager final : public Component, public virtual IGameModeManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadingView> loadingView;
    Inject<ICanvasManager> canvasManager;
    Inject<IYesNoView> yesNoView;

    Asset<ScenesDatabase> FIELD(scenesDatabase);

    /// What the scenes are busy with.
    enum class Stage { Ready, MissionLoads, LocationLoads, Unloads };

    std::string currentGameMode = GameModeType::None;  // what was asked for last
    std::string shownGameMode = GameModeType::None;    // what the scenes belong to; follows when they are ready
    Stage stage = Stage::Ready;
    bool hasFailed = false;  // the player hears of it when the rest has gone

    /// With them it can load a mission at once.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<ILoadSceneManager, IPreferenceManager, ILoadingView, ICanvasManager>();
    }
    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&GameModeManager::OnSceneLoad>(this));
        if (!loadSceneManager->IsAnyMissionSceneLoaded()) return;
        // The program began right in a mission.
        currentGameMode = scenesDatabase->GetGameModeForMissionScene(loadSceneManager->GetCurrentMissionName());
        // Must be set before LoadLocation, which looks up the scenes of the shown mode.
        shownGameMode = currentGameMode;
        LoadLocation();
    }

    void ContinueGame() override {
        if (currentGameMode != GameModeType::None) return;
        const bool isTutorialPassed = preferenceManager->LoadValue("TutorialIsPassedKey", false);
        RunGameMode(isTutorialPassed ? GameModeType::GlobalGame : GameModeType::Tutorial);
    }

    void RunGameMode(const std::string& modeType) override {
        if (modeType == currentGameMode) return;
        // Comes before any change, so a throw leaves the current mode and its scenes alone.
        if (modeType != GameModeType::None) ScenesOf(modeType);  // throws for a mode without scenes
        // While the scenes are busy only the wish is kept, and a later one replaces it: if
        // Tutorial loads while GlobalGame and then None are asked for, OnFrame goes straight to
        // None.
        if (stage == Stage::Ready) ShowGameMode(modeType);
        currentGameMode = modeType;
    }

    void ShowGameMode(const std::string& modeType) {
        if (modeType == GameModeType::None) {
            UnloadScenes();
        } else {
            loadSceneManager->LoadScene(ScenesOf(modeType).MissionScene, LoadMode::Single);
            stage = Stage::MissionLoads;
        }
        shownGameMode = modeType;
    }
    void UnloadScenes() {
        // Not those of the mode: one that fails early leaves the location of the mode before.
        for (const std::string& name :
             {loadSceneManager->GetCurrentMissionName(), loadSceneManager->GetCurrentLocationName()}) {
            if (!name.empty()) loadSceneManager->UnloadScene(name);
        }
        for (const SceneContainer& scene : scenesDatabase->scenes) {
            if (scene.sceneType == SceneType::SubLocation) loadSceneManager->UnloadScene(scene.SceneName);
        }
        // Set even when nothing was loaded; the next OnFrame then finds no mission or location and
        // makes the stage Ready.
        stage = Stage::Unloads;
    }
    void LoadLocation() {
        loadSceneManager->LoadScene(ScenesOf(shownGameMode).LocationScene, LoadMode::Additive);
        stage = Stage::LocationLoads;
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        // None has no scenes to compare with. This also drops the news of a scene that finishes
        // loading after GiveUp.
        if (!parameters.sceneContainer || shownGameMode == GameModeType::None) return;
        const SceneLink& link = ScenesOf(shownGameMode);
        const std::string& name = parameters.sceneContainer->SceneName;
        if (stage == Stage::MissionLoads && name == link.MissionScene) {
            HasMissionStarted() ? LoadLocation() : GiveUp();
        } else if (stage == Stage::LocationLoads && name == link.LocationScene) {
            stage = Stage::Ready;
        }
    }
    /// One of its managers may have failed.
    bool HasMissionStarted() { return Bindora::Core::Contexts::Of(GetWorld()).scene.Get(); }

    // The order matters: the end of an unload is seen first, so that a mode asked for in the
    // meantime can start in the same frame.
    void OnFrame() override {
        const bool hasMission = loadSceneManager->IsAnyMissionSceneLoaded();
        const bool hasLocation = loadSceneManager->IsAnyLocationSceneLoaded();
        if (stage == Stage::Unloads && !hasMission && !hasLocation) {
            stage = Stage::Ready;
            // Clears the flag as it reads it, so the message comes once for each failure.
            if (std::exchange(hasFailed, false)) TellFailure();
        }
        // A load is taken as failed when no scene of its kind is there. The two queries must
        // therefore be true from LoadScene on, or a load that outlasts a frame would be given up.
        if ((stage == Stage::MissionLoads && !hasMission) || (stage == Stage::LocationLoads && !hasLocation)) GiveUp();
        if (stage == Stage::Ready && shownGameMode != currentGameMode) ShowGameMode(currentGameMode);
    }

    void GiveUp() {
        UnloadScenes();
        // Both become None, so OnFrame doesn't start the failed mode again and RunGameMode accepts
        // it anew. A mode that was waiting meanwhile is forgotten too.
        currentGameMode = shownGameMode = GameModeType::None;
        hasFailed = true;
    }
    /// Back in the menu.
    void TellFailure() {
        loadingView->Close();
        canvasManager->OpenGlobalView(GlobalView::Menu);
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "OK", .IsHighlight = true},
            .SecondButtonConfig = {.Disactive = true},
            .MessageKey = "GameModeFailedKey",
        });
    }

    const std::string& CurrentGameMode() const override { return currentGameMode; }

    bool IsGameModeReady(const std::string& modeType) override {
        const SceneLink& link = ScenesOf(modeType);
        return loadSceneManager->IsSceneReady(link.MissionScene) && loadSceneManager->IsSceneReady(link.LocationScene);
    }

    DownloadStatus GetGameModeDownloadStatus(const std::string& modeType, AutoStartDownload autoStart) override {
        if (IsGameModeReady(modeType)) return {true, 1, false};
        const SceneLink& link = ScenesOf(modeType);
        // Both scenes are asked before the results are joined, so autoStart reaches the location
        // even while the mission is still missing. Progress is that of the scene further behind:
        // 0.9 and 0.4 give 0.4.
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
