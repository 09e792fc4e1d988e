#pragma once

#include <set>

#include "engine/base/Tracked.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/TryWeaponQuestInfo.h"
#include "services/storage/Reward.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra {

/// Runs whatever quest a test says.
class FakeQuestManager : public Tracked, public virtual IQuestManager, public IQuestAction {
public:
    const Quest* quest = nullptr;
    std::optional<QuestTimer> timer;
    bool savesPlayer = false;
    int deaths = 0;                  ///< of the player, that it was told of
    std::string items;               ///< that he has picked up
    std::set<std::string> finished;  ///< quests
    std::set<std::string> manual;    ///< quests that begin only while someone wants them to
    int failures = 0, completions = 0;
    std::vector<Reward> rewards;  ///< that it was to give him

    void Finish(const char* name, bool isCompleted) { RaiseEvent<QuestFinishedEvent>({1, name, isCompleted}); }

    const Quest* GetCurrentQuest() const override { return quest; }
    bool IsQuestActive() const override { return quest; }
    bool IsCurrentQuest(const std::string&) const override { return quest; }
    bool IsQuestFinished(const std::string& name) const override { return finished.contains(name); }
    std::vector<std::shared_ptr<IBaseMapInfo>> GetQuestsForArea(const std::string&) const override { return {}; }
    std::optional<QuestTimer> GetQuestTimer() const override { return timer; }

    void CompleteCurrentQuest() override { ++completions; }
    void FailCurrentQuest(QuestLoss) override { ++failures; }
    void FinishQuest(Quest&, bool) override {}
    void GiveRewardItemsForQuest(const std::vector<Reward>& given) override { rewards = given; }
    void ActivateQuestManually(const std::string& name) override { manual.insert(name); }
    void DeactivateManuallyQuest(const std::string& name) override { manual.erase(name); }
    bool IsActivatedManualQuest(const std::string& name) const override { return manual.contains(name); }
    std::vector<TryWeaponQuestInfo> GetTryWeaponQuestInformation() const override { return {}; }
    void StartQuestFromMarket(BaseQuest&) override {}
    void EquipItemForQuest(const Zan::Common::Items::ShopItemInfo&) override {}
    bool IsEquippedItemForQuest(const Zan::Common::Items::ShopItemInfo&) const override { return false; }

    bool IsQuestActorID(int) const override { return false; }
    Vec3 GetQuestActorPosition(int) const override { return {}; }
    Quat GetQuestActorRotation(int) const override { return {}; }
    bool IsQuestActorAllRight(int) const override { return false; }

    IQuestAction& GetActionReceiver() override { return *this; }
    bool TryToSavePlayer(Action<void()>) override { return savesPlayer; }
    bool IsCanInteractWithVehicle(int) const override { return true; }
    bool IsVehicleDeliveryBlocked() const override { return false; }
    std::vector<Vec3> GetQuestVehicleWayPoints(int) const override { return {}; }
    void PlayerWasDie() override { ++deaths; }
    void PickUpTaskItemAction(const std::string& pickupName, int amount) override {
        items += pickupName + " " + std::to_string(amount) + " ";
    }
};

}  // namespace Vontra
