#pragma once

#include <atomic>

#include "core/container/Bean.h"
#include "core/events/EventHub.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::ExternalThreadExecuter {

/// What a job can learn while it runs.
class ExecuteInfo {
public:
    explicit ExecuteInfo(const std::atomic<int>& sceneChanges) : sceneChanges(sceneChanges), atStart(sceneChanges) {}

    /// A scene has gone since the job began, perhaps the one that it works for.
    bool IsSceneChanged() const { return sceneChanges != atStart; }

private:
    const std::atomic<int>& sceneChanges;
    const int atStart;
};

/// One thread for work that may block, a job after the other:
/// ```
/// externalThreadExecuter->Run([&http, request, this](const ExecuteInfo&) {
///     return [this, response = http.Send(request)] { Show(response); };
/// }, EventContextType::Scene);
/// ```
/// The job runs on that thread and must not touch the game. What it returns is done on the main thread, in its turn
/// among the things of IMainThreadExecutor.
class IExternalThreadExecuter : public virtual IBean {
public:
    using Job = Action<Action<void()>(const ExecuteInfo& info)>;

    /// Jobs of the context Global go first. When any scene goes, those of the context Scene are forgotten; one that
    /// runs ends without a consequence.
    virtual void Run(Job runnable, EventContextType contextType) = 0;
};

}  // namespace Vontra::Zan::Global::ExternalThreadExecuter

namespace Vontra {
using namespace Zan::Global::ExternalThreadExecuter;
}
