/*
 * Sets up the container of a scene once the global one is there. OnCreated registers it for its
 * world and calls Begin at once, or first loads the global scene and leaves Begin to
 * OnSceneLoaded.
 */
#include "core/container/SceneContext.h"

#include "core/container/Contexts.h"
#include "core/container/Exceptions.h"
#include "engine/objects/World.h"

namespace Vontra::Bindora::Core {

DEFINE_COMPONENT(SceneContext)

BindoraContext& SceneContext::Instance(World& world) {
    BaseBindoraContext* const context = Contexts::Of(world).scene.Get();
    if (!context) throw BindoraException("SceneContext is not initialized");
    return *context;
}

void SceneContext::OnCreated() {
    Ref<BaseBindoraContext>& current = Contexts::Of(GetWorld()).scene;
    if (current) throw BindoraException("Bindora Context duplication");
    // Registered before any loading, so a second SceneContext is refused even while this one
    // waits.
    current = this;
    if (!FindGlobalContext() && !GlobalContextSceneName.empty()) {
        Scenes& scenes = GetWorld().GetScenes();
        scenes.Load(GlobalContextSceneName, LoadMode::Additive);
        // If the scene can't be found after Load, the container begins without global beans
        // instead of waiting for a signal.
        if (scenes.Find(GlobalContextSceneName)) {
            scenes.loadedSignal.Listen(*this, [this](const Scene& scene, LoadMode) { OnSceneLoaded(scene); });
            return;
        }
    }
    Begin();
}

void SceneContext::OnSceneLoaded(const Scene& scene) {
    if (scene.Name() != GlobalContextSceneName) return;
    GetWorld().GetScenes().loadedSignal.Forget(*this);
    // Called for its effect: it sets the global context, which has to happen before InitBeans.
    FindGlobalContext();
    Begin();
}

void SceneContext::Begin() {
    try {
        InitBeans();
    } catch (...) {
        Contexts::Of(GetWorld()).scene = nullptr;  // half a container serves nobody
        throw;
    }
}

void SceneContext::OnDestroyed() { GetWorld().GetScenes().loadedSignal.Forget(*this); }

bool SceneContext::FindGlobalContext() {
    const BaseBindoraContext* const global = Contexts::Of(GetWorld()).global.Get();
    if (global) SetGlobalContext(*global);
    return global;
}

}  // namespace Vontra::Bindora::Core
