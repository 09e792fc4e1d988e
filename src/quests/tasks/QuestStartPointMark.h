#pragma once

#include "quests/tasks/AbstractTask.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements {

/// Where a quest begins, and its first task: it waits until the game goes on, which it doesn't while the city there
/// comes.
class QuestStartPointMark final : public AbstractTask {
    DECLARE_COMPONENT()
    Inject<ITimeScaleManager> timeScaleManager;

    void UpdateProcess() override {
        if (!timeScaleManager->IsPause()) FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements

namespace Vontra {
using namespace Zan::Mission::QuestManager::QuestSupportElements;
}
