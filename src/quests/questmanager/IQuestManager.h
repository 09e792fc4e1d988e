#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Mission::QuestManager {

class Quest;

struct QuestEvent : BaseEvent {};
struct QuestFinishedEvent : QuestEvent {};
struct QuestEventParameters {
    int ID = 0;
    std::string QuestName;
    bool IsCompleted = false;  ///< else it failed
};

class IQuestManager : public virtual IBean, public virtual IEventController<QuestEvent, QuestEventParameters> {
public:
    /// The one that runs, or null.
    virtual const Quest* GetCurrentQuest() const = 0;
    virtual bool IsCurrentQuest(const std::string& questName) const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
