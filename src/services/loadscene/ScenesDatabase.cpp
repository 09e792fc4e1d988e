#include "services/loadscene/ScenesDatabase.h"

#include <stdexcept>

namespace Vontra::Zan::Global::LoadScene {

const SceneContainer* ScenesDatabase::GetSceneContainerByName(const std::string& sceneName) const {
    for (const SceneContainer& scene : scenes) {
        if (scene.SceneName == sceneName) return &scene;
    }
    return nullptr;
}

const SceneLink& ScenesDatabase::GetScenesForGameMode(const std::string& gameMode) const {
    for (const SceneLink& link : sceneLinks) {
        if (link.GameMode == gameMode) return link;
    }
    throw std::runtime_error("Not found scenes for game mode '" + gameMode + "'.");
}

const std::string& ScenesDatabase::GetGameModeForMissionScene(const std::string& missionSceneName) const {
    for (const SceneLink& link : sceneLinks) {
        if (link.MissionScene == missionSceneName) return link.GameMode;
    }
    throw std::runtime_error("Not found game mode for mission scene '" + missionSceneName + "'.");
}

}  // namespace Vontra::Zan::Global::LoadScene
