#pragma once

#include "core/events/IEventController.h"
#include "core/scenes/SceneContainer.h"

namespace engine {
class Scene;
enum class LoadMode;
}  // namespace engine

namespace Vontra::Zan::Global::LoadScene {

struct SceneEvent : BaseEvent {};
struct BeforeLoadSceneEvent : SceneEvent {};
struct LoadSceneEvent : SceneEvent {};
struct LoadSceneFailedEvent : SceneEvent {};  ///< it won't come
struct BeforeUnloadSceneEvent : SceneEvent {};
struct UnloadSceneEvent : SceneEvent {};

struct SceneEventParametrs {
    engine::Scene* scene = nullptr;                  ///< null before it exists
    const SceneContainer* sceneContainer = nullptr;  ///< null for a scene that the game doesn't know
    engine::LoadMode loadMode{};
};

}  // namespace Vontra::Zan::Global::LoadScene

namespace Vontra {
using namespace Zan::Global::LoadScene;
}
