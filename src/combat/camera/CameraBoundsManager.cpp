#include "combat/camera/ICameraBoundsManager.h"
#include "core/Manager.h"
#include "core/topologies/SpatialBounds.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::Zan::Mission::Camera {

/// A place where the camera must not be: it is lifted out of it.
class CameraBounds final : public SpatialBounds {
    COMPONENT()
};

/// Knows those of all places that are loaded.
class CameraBoundsManager final : public Component, public virtual ICameraBoundsManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Ref<CameraBounds>> allBounds;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&CameraBoundsManager::SceneLoad>(this));
    }
    void SceneLoad(const SceneEventParametrs& parameters) {
        std::erase_if(allBounds, [](const Ref<CameraBounds>& each) { return !each; });
        for (const Object* const root : parameters.scene->Roots()) {
            ForEachComponent<CameraBounds>(*root, Inactive::Included,
                                           [&](CameraBounds& each) { allBounds.push_back(&each); });
        }
    }

    std::optional<Vec3> BorderPosition(Vec3 sourcePosition) const override {
        for (const Ref<CameraBounds>& each : allBounds) {
            if (!each || !each->IsRunning() || !each->ContainsWorldPoint(sourcePosition)) continue;
            Vec3 point = each->Pose().PointToLocal(sourcePosition);
            point.y = each->Value().High().y;
            return each->Pose().ToWorld().Point(point);
        }
        return {};
    }
};

}  // namespace Vontra::Zan::Mission::Camera
