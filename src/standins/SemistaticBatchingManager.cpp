/*
 * Listens for scenes being unloaded and, for each sub-location, announces at once that its static
 * batching has ended. Code waiting for that event before releasing data is thus not held up.
 */
#include "core/Manager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/staticbatching/ISemistaticBatchingManager.h"

namespace Vontra::StandIns {

/// Puts no models together, so a sub-location that has gone needs its data no longer.
class SemistaticBatchingManager final : public Component,
                                        public virtual ISemistaticBatchingManager,
                                        public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&SemistaticBatchingManager::OnSceneUnload>(this),
                                                        EventContextType::Global);
    }

    void OnSceneUnload(const SceneEventParametrs& parameters) {
        // Scenes of other types raise nothing.
        if (parameters.sceneContainer->sceneType != SceneType::SubLocation) return;
        // The event carries the scene's name, by which listeners can tell which sub-location it
        // concerns.
        RaiseEvent<StaticBatchingDeinitedEvent>({parameters.sceneContainer->SceneName});
    }
};

}  // namespace Vontra::StandIns
