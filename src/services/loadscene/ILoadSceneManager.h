#pragma once

#include "core/container/Bean.h"
#include "core/scenes/SceneEvents.h"
#include "engine/objects/Scenes.h"
#include "services/networkresources/DownloadStatus.h"

namespace Vontra::Zan::Global::LoadScene {

/// Loads and unloads the game's scenes by name, wherever their data comes from, and announces it. At most one mission
/// and one location are there at a time. Names that the game doesn't know throw, save where nothing depends on them.
class ILoadSceneManager : public virtual IBean, public virtual IEventController<SceneEvent, SceneEventParametrs> {
public:
    /// The scene comes some frames later. Throws when it isn't downloaded; nothing has changed then.
    virtual void LoadScene(const std::string& sceneName, LoadMode loadMode) = 0;
    /// False when the scene isn't there, or is still being loaded.
    virtual bool UnloadScene(const std::string& sceneName) = 0;

    virtual bool IsSceneReady(const std::string& sceneName) = 0;         ///< all of it is on this machine
    virtual bool IsBundleScene(const std::string& sceneName) const = 0;  ///< it has to be downloaded
    virtual DownloadStatus GetSceneDownloadStatus(const std::string& sceneName, AutoStartDownload autoStart) = 0;

    // From the request to load them until they are gone; empty when there is none.
    virtual const std::string& GetCurrentMissionName() const = 0;
    virtual const std::string& GetCurrentLocationName() const = 0;

    bool IsAnyMissionSceneLoaded() const { return !GetCurrentMissionName().empty(); }
    bool IsAnyLocationSceneLoaded() const { return !GetCurrentLocationName().empty(); }
    bool IsMissionSceneLoaded(const std::string& sceneName) const { return GetCurrentMissionName() == sceneName; }
    bool IsLocationSceneLoaded(const std::string& sceneName) const { return GetCurrentLocationName() == sceneName; }
};

}  // namespace Vontra::Zan::Global::LoadScene
