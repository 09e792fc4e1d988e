#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/Action.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Global::Map {
struct IBaseMapInfo;
}

namespace Vontra::Zan::Global::Storage {
struct Reward;
}
namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}

namespace Vontra::Zan::Mission::QuestManager {

class BaseQuest;
class IQuestAction;
class Quest;
enum class QuestLoss;
struct TryWeaponQuestInfo;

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
    virtual bool IsQuestActive() const = 0;                       ///< one runs
    virtual std::optional<QuestTimer> GetQuestTimer() const = 0;  ///< none: it takes as long as it takes
    virtual bool IsCurrentQuest(const std::string& questName) const = 0;
    virtual bool IsQuestFinished(const std::string& questId) const = 0;  ///< once at least
    /// Those that take an area over, or make the player a name there: QuestMapInfo or QuestWithDifficultsMapInfo.
    virtual std::vector<std::shared_ptr<Global::Map::IBaseMapInfo>> GetQuestsForArea(const std::string& area) const = 0;
    // Nothing happens when none runs.
    virtual void CompleteCurrentQuest() = 0;
    /// He is told why, once its tasks for that are done, if it has some.
    virtual void FailCurrentQuest(QuestLoss why) = 0;
    /// It has come to its end: said by itself.
    virtual void FinishQuest(Quest& quest, bool isCompleted) = 0;
    /// A new gun is full, and he has it in his hand.
    virtual void GiveRewardItemsForQuest(const std::vector<Global::Storage::Reward>& rewards) = 0;

    // Quests that begin only while someone wants them to.
    virtual void ActivateQuestManually(const std::string& questName) = 0;
    virtual void DeactivateManuallyQuest(const std::string& questName) = 0;
    virtual bool IsActivatedManualQuest(const std::string& questName) const = 0;
    virtual std::vector<TryWeaponQuestInfo> GetTryWeaponQuestInformation() const = 0;

    /// And goes back into the game.
    virtual void StartQuestFromMarket(BaseQuest& quest) = 0;
    /// He takes it along on the next quest.
    virtual void EquipItemForQuest(const Zan::Common::Items::ShopItemInfo& item) = 0;
    virtual bool IsEquippedItemForQuest(const Zan::Common::Items::ShopItemInfo& item) const = 0;

    /// Someone who has come for a quest.
    virtual bool IsQuestActorID(int id) const = 0;
    // By his place in the list of all of them. While he isn't there, it is the place that waits for him.
    virtual Vec3 GetQuestActorPosition(int index) const = 0;
    virtual Quat GetQuestActorRotation(int index) const = 0;
    virtual bool IsQuestActorAllRight(int index) const = 0;  ///< he is there, and can talk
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
