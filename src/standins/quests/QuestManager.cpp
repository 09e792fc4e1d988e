#include "core/Manager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/TryWeaponQuestInfo.h"
#include "services/items/ShopItemInfo.h"
#include "services/storage/Reward.h"
#include "ui/map/IBaseMapInfo.h"

namespace Vontra::StandIns {

/// There are no quests yet.
class QuestManager final : public Component, public virtual IQuestManager, public IQuestAction {
    COMPONENT()

    const Quest* GetCurrentQuest() const override { return nullptr; }
    bool IsQuestActive() const override { return false; }
    std::optional<QuestTimer> GetQuestTimer() const override { return {}; }
    int GetMaximumAmountOfMarks() const override { return 3; }
    bool IsCurrentQuest(const std::string&) const override { return false; }
    bool IsQuestFinished(const std::string&) const override { return false; }
    std::vector<std::shared_ptr<IBaseMapInfo>> GetQuestsForArea(const std::string&) const override { return {}; }

    void CompleteCurrentQuest() override {}
    void FailCurrentQuest() override {}
    void FinishQuest(Quest&, bool) override {}
    void GiveRewardItemsForQuest(const std::vector<Reward>&) override {}

    void ActivateQuestManually(const std::string&) override {}
    void DeactivateManuallyQuest(const std::string&) override {}
    bool IsActivatedManualQuest(const std::string&) const override { return false; }
    std::vector<TryWeaponQuestInfo> GetTryWeaponQuestInformation() const override { return {}; }

    void StartQuestFromMarket(BaseQuest&) override {}
    void EquipItemForQuest(const ShopItemInfo&) override {}
    bool IsEquippedItemForQuest(const ShopItemInfo&) const override { return false; }

    bool IsQuestActorID(int) const override { return false; }
    Vec3 GetQuestActorPosition(int) const override { return {}; }
    Quat GetQuestActorRotation(int) const override { return {}; }
    bool IsQuestActorAllRight(int) const override { return false; }

    IQuestAction& GetActionReceiver() override { return *this; }
    bool TryToSavePlayer(Action<void()>) override { return false; }
    bool IsCanInteractWithVehicle(int) const override { return true; }
    bool IsVehicleDeliveryBlocked() const override { return false; }
    std::vector<Vec3> GetQuestVehicleWayPoints(int) const override { return {}; }
};

}  // namespace Vontra::StandIns
