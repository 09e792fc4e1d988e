#include <deque>

#include "core/Manager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/mainthread/IMainThreadExecutor.h"

namespace Vontra::Zan::Global::MainThread {

class MainThreadExecutor final : public Component, public virtual IMainThreadExecutor, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;

    int FIELD(RunsPerFrame, 5);

    std::deque<Action<void()>> globalRunnables, sceneRunnables;

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&MainThreadExecutor::OnSceneUnload>(this));
    }

    void Run(Action<void()> runnable, EventContextType contextType) override {
        (contextType == EventContextType::Scene ? sceneRunnables : globalRunnables).push_back(std::move(runnable));
    }

    void OnFrame() override {
        for (int i = 0; i < RunsPerFrame; ++i) {
            std::deque<Action<void()>>& queue = sceneRunnables.empty() ? globalRunnables : sceneRunnables;
            if (queue.empty()) return;
            const Action<void()> next = std::move(queue.front());
            queue.pop_front();
            if (next) next();
        }
    }

    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType == SceneType::Mission) sceneRunnables.clear();
    }
};

}  // namespace Vontra::Zan::Global::MainThread
