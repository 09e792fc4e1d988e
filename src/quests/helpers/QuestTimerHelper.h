#pragma once

#include <optional>

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager {
struct QuestTimer;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Counts down.
class QuestTimerHelper : public Helper {
public:
    virtual void SetQuestTime(float value, bool failQuestIfOver);  ///< s
    virtual void StopTimer();
    virtual void TogglePause(bool status);
    virtual bool IsTimerActive() const;
    virtual std::optional<QuestTimer> GetQuestTimer() const;  ///< none: it doesn't run
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
