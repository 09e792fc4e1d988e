#pragma once

#include <optional>
#include <vector>

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager {
struct QuestTimer;
}
namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct ScoreByTime;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Takes the time: the faster he is, the more stars.
class QuestStopwatchHelper : public Helper {
public:
    virtual void StartStopwatch(const std::vector<Tasks::ScoreByTime>& scoreSettings, bool showOnUI, bool showStars);
    virtual int GetResultedScore() const;                          ///< that he would get now
    virtual std::optional<QuestTimer> GetQuestTimerForUI() const;  ///< none: it doesn't run, or isn't shown
    virtual float GetStarsCountForTimer() const;                   ///< sinks without steps, down to 0
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
