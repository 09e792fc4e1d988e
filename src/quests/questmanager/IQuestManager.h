#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Mission::QuestManager {

class IQuestAction;
class Quest;

struct QuestEvent : BaseEvent {};
struct QuestStartedEvent : QuestEvent {};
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
    /// Whom to tell what the player does.
    virtual IQuestAction& GetActionReceiver() = 0;
    /// Whether the quest keeps him alive for now; then it calls `dieAction` itself, when it is time.
    virtual bool TryToSavePlayer(Action<void()> dieAction) = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
