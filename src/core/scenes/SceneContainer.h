#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::LoadScene {

ENUM(SceneType, Menu = 0, Shop = 10, Mission = 20, Location = 30, SubLocation = 40)

/// What the game knows of one of its scenes.
struct SceneContainer {
    std::string FIELD(SceneName);
    SceneType   FIELD_AS(sceneType, "SceneType");
    std::string FIELD(BundleName);             // empty or "None": it comes with the program
    bool        FIELD(IgnoreBundle);           // it comes with the program, whatever BundleName says
    bool        FIELD(UseSingleCameraRender);  // without the cameras for what is far and near, and the sky
    std::string FIELD(MeshMapPrefab, "", "Template");  // what the map shows of this location

    bool HasBundle() const { return !BundleName.empty() && BundleName != "None"; }
    /// It has to be downloaded before it can be loaded.
    bool IsFromNetwork() const { return HasBundle() && !IgnoreBundle; }
};

}  // namespace Vontra::Zan::Global::LoadScene
