#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/Action.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Global::Map {
struct IBaseMapInfo;
}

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

/// What the player sees of the time in a quest.
struct QuestTimer {
    float TimeLeft = 0;     ///< s, or the time that he has taken
    float StarsCount = -1;  ///< that he can still get; less than 0: there are none
};

class IQuestManager : public virtual IBean, public virtual IEventController<QuestEvent, QuestEventParameters> {
public:
    /// The one that runs, or null.
    virtual const Quest* GetCurrentQuest() const = 0;
    virtual std::optional<QuestTimer> GetQuestTimer() const = 0;  ///< none: it takes as long as it takes
    virtual int GetMaximumAmountOfMarks() const = 0;              ///< that show in the world at a time
    virtual bool IsCurrentQuest(const std::string& questName) const = 0;
    /// Those that take an area over, or make the player a name there: QuestMapInfo or QuestWithDifficultsMapInfo.
    virtual std::vector<std::shared_ptr<Global::Map::IBaseMapInfo>> GetQuestsForArea(const std::string& area) const = 0;
    /// Someone who has come for a quest.
    virtual bool IsQuestActorID(int id) const = 0;
    /// Whom to tell what the player does.
    virtual IQuestAction& GetActionReceiver() = 0;
    /// Whether the quest keeps him alive for now; then it calls `dieAction` itself, when it is time.
    virtual bool TryToSavePlayer(Action<void()> dieAction) = 0;

    /// False while the player may not get into that vehicle, or out of it.
    virtual bool IsCanInteractWithVehicle(int id) const = 0;
    /// None may be ordered now.
    virtual bool IsVehicleDeliveryBlocked() const = 0;
    /// The way that the quest wants that vehicle to go; none: it has no say in that.
    virtual std::vector<Vec3> GetQuestVehicleWayPoints(int id) const = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
