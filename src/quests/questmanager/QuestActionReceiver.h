#pragma once

#include <vector>

#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager {

class StoryQuest;

/// Tells what happens to all helpers, and then to the current task, for as long as the quest runs: any of them may end
/// it, or make another task the current one.
class QuestActionReceiver final : public IQuestAction {
public:
    void SetHelpers(std::vector<Helper*> all) { helpers = std::move(all); }
    void SetQuest(StoryQuest* running) { quest = running; }

    void PlayerWasDie() override;
    void BossHittedAction(const Zan::Common::FactManager::HitBossContainer& hit) override;
    void BossKilledAction(int bossID) override;
    void ActivateSmartNPCAction(int npcID) override;
    void NPCRemoveFromInactiveSector(int npcID) override;
    void NpcKilledAction(int npcID, int killerID, Vec3 position, Fraction::FractionType fraction) override;
    void NPCChangeHPAction(int npcID, int attackerID, Vec3 position, Fraction::FractionType fraction, float currentHP,
                           float maxHP) override;
    void FinishMiniGame(bool result, int score) override;
    void PickUpTaskItemAction(const std::string& pickupName, int amount) override;
    void RemoveItemById(int id) override;
    void PlayerGetInVehicleQuestAction(int idCar, const std::string& carName) override;
    void PlayerGetOutVehicleQuestAction(Vec3 pos) override;
    void VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP) override;
    void VehicleWasDestroy(int vehicleID) override;
    void VehicleRemoveFromInactiveSector(int vehicleID) override;
    void VehicleWasAttachAerostat(int vehicleID) override;
    void VehicleWasDetachAerostat(int vehicleID) override;
    void NPCWasAttachAerostat(int npcID) override;
    void NPCWasDetachAerostat(int npcID) override;
    void AerostatBind(int id) override;
    void AerostatBrakeBind(int id) override;

private:
    template <class... Parameters, class... Arguments>
    void Tell(void (IQuestAction::*action)(Parameters...), const Arguments&... arguments);

    StoryQuest* quest = nullptr;
    std::vector<Helper*> helpers;
};

}  // namespace Vontra::Zan::Mission::QuestManager
