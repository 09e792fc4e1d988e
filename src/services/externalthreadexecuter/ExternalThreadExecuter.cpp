/*
 * Passes jobs to one worker thread and hands what they return to the main thread executor. The
 * context of a job goes with it all the way: it picks the queue of the worker, then the context
 * that the consequence is run with. OnFrame polls the worker, and a scene that unloads drops the
 * waiting jobs of the Scene queue.
 */
#include "core/Manager.h"
#include "engine/platform/threads/Worker.h"
#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/mainthread/IMainThreadExecutor.h"

namespace Vontra::Zan::Global::ExternalThreadExecuter {

class ExternalThreadExecuter final : public Component,
                                     public virtual IExternalThreadExecuter,
                                     public virtual IPostResolved {
    COMPONENT()

    Inject<IMainThreadExecutor> mainThreadExecutor;
    Inject<ILoadSceneManager> loadSceneManager;

    // Atomic because SceneSwitch counts up while a job on the worker may be comparing.
    std::atomic<int> sceneChanges = 0;
    std::optional<Worker> externalThread;

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&ExternalThreadExecuter::SceneSwitch>(this));
        externalThread.emplace(&GetTime());
    }

    void Run(Job runnable, EventContextType contextType) override {
        // The ExecuteInfo is made when the job starts, not when it is queued, so scene changes
        // during the wait don't count for it.
        externalThread->Run([this, job = std::move(runnable)] { return job(ExecuteInfo(sceneChanges)); },
                            [this, contextType](Action<void()>& consequence) {
                                mainThreadExecutor->Run(std::move(consequence), contextType);
                            },
                            QueueOf(contextType));
    }

    void OnFrame() override { externalThread->Poll(); }

    void SceneSwitch() {
        ++sceneChanges;
        externalThread->Drop(QueueOf(EventContextType::Scene));
    }

    /// The worker looks at the lowest queue first.
    static int QueueOf(EventContextType contextType) { return contextType == EventContextType::Global ? 0 : 1; }
};

}  // namespace Vontra::Zan::Global::ExternalThreadExecuter
