#pragma once

#include <memory>

#include "quests/questmanager/Quest.h"
#include "quests/questmanager/QuestInfo.h"
#include "quests/questmanager/QuestNeighbours.h"
#include "quests/questmanager/TaskWalk.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager {

/// A quest in this mission: whether it can begin, what it pays, and its run.
class StoryQuest final : public Quest {
public:
    /// All of these last longer than the quest. Its tasks are made below `place`.
    StoryQuest(const QuestInfo& info, const QuestReferencesContainer& references, const QuestNeighbours& neighbours,
               Object& place);

    int RuntimeID = -1;      ///< of its mark on the map
    bool WasViewed = false;  ///< there, since the mission began

    const QuestInfo& Info() const { return info; }
    const std::string& GetQuestId() const override { return info.questId; }
    Spot StartPoint() const;

    bool IsAllDependenciesAreEliminated() const override;
    bool AreQuestsBeforeDone() const;
    bool AreAreasReady() const;
    /// The first area where it makes him a name, or none.
    std::string ReputationArea() const;
    /// What would fall to him now, or none.
    std::string AreaToTakeOver() const;
    MarketCategoryType ItemCategoryDependency() const override { return info.itemCategoryDependency; }
    int ItemTierDependency() const override { return info.itemTierDependency; }
    bool IsWeaponQuest() const override;
    bool IsVehicleQuest() const override;
    const std::string& GetOfferedWeapon() const override { return info.weaponOfferContainer.itemName; }
    std::vector<Global::Map::QuestAllowedItemViewInfo> GetAllowedItemsInfos() const override;
    /// Whoever sells what it needs, or nobody.
    std::string GetTargetMechanicName() const;
    /// He sells good enough ones, or the player has one already.
    bool IsMechanicLevelEnoughForQuest() const;
    bool IsAvailableToStart() const;  ///< for whatever reason

    // Saved.
    int RepeatCount() const;  ///< how often it was completed, if it can be repeated
    void CountRepeat();
    int BestStars() const;
    int BestStarsOnMap() const;  ///< less than 0 when it has none

    /// Of the last run, or what a run would pay now.
    const RewardContainer& Reward() const;
    int LastStars() const { return lastStars; }
    void SetStarReward(const RewardContainer& reward) { starReward = reward; }  ///< of a run before this start

    // The run. Each end tells the quest manager, by FinishQuest, and takes the tasks away.
    void StartQuest();
    void QuestComplete() { Finish(true); }
    void QuestFail() { Finish(false); }
    void Update();
    void JumpToTask(const AbstractTask& task);
    void LetCurrentTask(Action<void(AbstractTask&)> work);  ///< nothing while there is none
    AbstractTask* CurrentTask() const { return walk ? walk->Current() : nullptr; }
    int LeastVehicleHealth() const { return walk ? walk->LeastVehicleHealth() : 0; }

private:
    void Finish(bool isCompleted);
    void End(bool isCompleted);
    void SettleStars();
    void ToggleAssets(const Object& ofTasks, bool isUsed) const;

    const QuestInfo& info;
    const QuestReferencesContainer& references;
    const QuestNeighbours& neighbours;
    Object& place;

    std::shared_ptr<TaskWalk> walk;
    Ref<Object> tasks;
    int lastStars = 0;
    RewardContainer starReward;  // of the last run
};

}  // namespace Vontra::Zan::Mission::QuestManager
