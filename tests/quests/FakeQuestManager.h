#pragma once

#include "engine/base/Tracked.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "ui/map/IBaseMapInfo.h"

namespace Vontra {

/// Runs whatever quest a test says.
class FakeQuestManager : public Tracked, public virtual IQuestManager, public IQuestAction {
public:
    const Quest* quest = nullptr;
    std::optional<QuestTimer> timer;
    bool savesPlayer = false;
    int deaths = 0;     ///< of the player, that it was told of
    std::string items;  ///< that he has picked up

    void Finish(const char* name, bool isCompleted) { RaiseEvent<QuestFinishedEvent>({1, name, isCompleted}); }

    const Quest* GetCurrentQuest() const override { return quest; }
    bool IsCurrentQuest(const std::string&) const override { return quest; }
    std::vector<std::shared_ptr<IBaseMapInfo>> GetQuestsForArea(const std::string&) const override { return {}; }
    bool IsQuestActorID(int) const override { return false; }
    std::optional<QuestTimer> GetQuestTimer() const override { return timer; }
    int GetMaximumAmountOfMarks() const override { return 3; }
    IQuestAction& GetActionReceiver() override { return *this; }
    bool TryToSavePlayer(Action<void()>) override { return savesPlayer; }
    bool IsCanInteractWithVehicle(int) const override { return true; }
    bool IsVehicleDeliveryBlocked() const override { return false; }
    std::vector<Vec3> GetQuestVehicleWayPoints(int) const override { return {}; }
    void PlayerWasDie() override { ++deaths; }
    void PickUpTaskItemAction(const std::string& pickupName, int amount) override {
        items += pickupName + " " + std::to_string(amount) + " ";
    }
    void RemoveItemById(int) override {}
};

}  // namespace Vontra
