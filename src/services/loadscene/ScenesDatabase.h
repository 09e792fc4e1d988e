#pragma once

#include "core/scenes/SceneContainer.h"

namespace Vontra::Zan::Global::LoadScene {

/// The scenes of a game mode.
struct SceneLink {
    std::string FIELD(GameMode, "", "GameModeName");
    std::string FIELD(MissionScene, "", "BaseSceneNames");  // of one mode only
    std::string FIELD(LocationScene, "", "LocationSceneNames");
};

/// What the game knows of its scenes: data/databases/Scenes.json5.
struct ScenesDatabase {
    static constexpr const char* Folder = "databases";

    std::vector<SceneContainer> FIELD(scenes);
    std::vector<SceneLink> FIELD(sceneLinks);

    /// Null when there is none.
    const SceneContainer* GetSceneContainerByName(const std::string& sceneName) const;
    // These two throw.
    const SceneLink& GetScenesForGameMode(const std::string& gameMode) const;
    const std::string& GetGameModeForMissionScene(const std::string& missionSceneName) const;
};

}  // namespace Vontra::Zan::Global::LoadScene
