#pragma once

#include <optional>
#include <vector>

#include "core/container/Inject.h"
#include "engine/objects/Time.h"
#include "quests/helpers/Helper.h"
#include "quests/tasks/ScoreByTime.h"

namespace Vontra::Zan::Mission::QuestManager {
struct QuestTimer;
}
namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct ScoreByTime;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Takes the time: the faster he is, the more stars.
class QuestStopwatchHelper final : public Helper {
public:
    void StartStopwatch(const std::vector<Tasks::ScoreByTime>& scoreSettings, bool showOnUI, bool showStars);
    int GetResultedScore() const;                          ///< that he would get now
    std::optional<QuestTimer> GetQuestTimerForUI() const;  ///< none: it doesn't run, or isn't shown
    float GetStarsCountForTimer() const;                   ///< sinks without steps, down to 0

    void UpdateProcess() override;
    void ResetHelper() override;

private:
    Inject<Time> time;
    std::vector<ScoreByTime> currentScoreSettings;  // the shortest time first
    bool isProcessed = false, isShowOnUI = false, isShowStars = false;
    float timer = 0;  // s since its start
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
