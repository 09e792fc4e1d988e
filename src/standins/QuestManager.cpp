/*
 * Reports that no quest is running, so quest checks, timers, map entries and way points come back
 * false or empty. Vehicles stay usable, since nothing here blocks them.
 */
#include "core/Manager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "ui/map/IBaseMapInfo.h"

namespace Vontra::StandIns {

/// There are no quests yet.
class QuestManager final : public Component, public virtual IQuestManager, public IQuestAction {
    COMPONENT()

    const Quest* GetCurrentQuest() const override { return nullptr; }
    bool IsCurrentQuest(const std::string&) const override { return false; }
    std::vector<std::shared_ptr<IBaseMapInfo>> GetQuestsForArea(const std::string&) const override { return {}; }
    bool IsQuestActorID(int) const override { return false; }
    std::optional<QuestTimer> GetQuestTimer() const override { return {}; }
    int GetMaximumAmountOfMarks() const override { return 3; }
    // The class implements IQuestAction itself, so it can return a valid reference without a
    // separate receiver.
    IQuestAction& GetActionReceiver() override { return *this; }
    // The callback is dropped uncalled; false tells the caller to carry on without a rescue.
    bool TryToSavePlayer(Action<void()>) override { return false; }
    bool IsCanInteractWithVehicle(int) const override { return true; }
    bool IsVehicleDeliveryBlocked() const override { return false; }
    std::vector<Vec3> GetQuestVehicleWayPoints(int) const override { return {}; }
};

}  // namespace Vontra::StandIns
