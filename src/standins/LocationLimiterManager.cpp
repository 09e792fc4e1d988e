/*
 * Declares every point open to the player, and closes the loading view once a scene of the
 * Location type has loaded. The load listener set up in PostResolved is its only link to scene
 * changes.
 */
#include "core/Manager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/locationlimiter/ILocationLimiterManager.h"

namespace Vontra::StandIns {

/// Districts don't come and go yet: all of a location is there once it has loaded.
class LocationLimiterManager final : public Component,
                                     public virtual ILocationLimiterManager,
                                     public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ILoadingView> loadingView;

    bool IsAvailablePointForPlayer(Vec3) const override { return true; }
    void RecalculateSubLocations() override {}

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&LocationLimiterManager::OnSceneLoad>(this),
                                                      EventContextType::Scene);
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        // A scene may arrive without a container, hence the null check. Scenes of other types,
        // such as sub-locations, don't close the view.
        if (container && container->sceneType == SceneType::Location) loadingView->Close();
    }
};

}  // namespace Vontra::StandIns
