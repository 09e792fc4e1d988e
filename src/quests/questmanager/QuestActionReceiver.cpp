#include "quests/questmanager/QuestActionReceiver.h"

#include "quests/questmanager/StoryQuest.h"

namespace Vontra::Zan::Mission::QuestManager {

template <class... Parameters, class... Arguments>
void QuestActionReceiver::Tell(void (IQuestAction::*action)(Parameters...), const Arguments&... arguments) {
    for (size_t i = 0; i < helpers.size() && quest; ++i) (helpers[i]->*action)(arguments...);
    if (quest) quest->LetCurrentTask([&](AbstractTask& task) { (task.*action)(arguments...); });
}

void QuestActionReceiver::PlayerWasDie() { Tell(&IQuestAction::PlayerWasDie); }
void QuestActionReceiver::BossHittedAction(const Zan::Common::FactManager::HitBossContainer& hit) {
    Tell(&IQuestAction::BossHittedAction, hit);
}
void QuestActionReceiver::BossKilledAction(int bossID) { Tell(&IQuestAction::BossKilledAction, bossID); }
void QuestActionReceiver::ActivateSmartNPCAction(int npcID) { Tell(&IQuestAction::ActivateSmartNPCAction, npcID); }
void QuestActionReceiver::NPCRemoveFromInactiveSector(int npcID) {
    Tell(&IQuestAction::NPCRemoveFromInactiveSector, npcID);
}
void QuestActionReceiver::NpcKilledAction(int npcID, int killerID, Vec3 position, Fraction::FractionType fraction) {
    Tell(&IQuestAction::NpcKilledAction, npcID, killerID, position, fraction);
}
void QuestActionReceiver::NPCChangeHPAction(int npcID, int attackerID, Vec3 position, Fraction::FractionType fraction,
                                            float currentHP, float maxHP) {
    Tell(&IQuestAction::NPCChangeHPAction, npcID, attackerID, position, fraction, currentHP, maxHP);
}
void QuestActionReceiver::FinishMiniGame(bool result, int score) { Tell(&IQuestAction::FinishMiniGame, result, score); }
void QuestActionReceiver::PickUpTaskItemAction(const std::string& pickupName, int amount) {
    Tell(&IQuestAction::PickUpTaskItemAction, pickupName, amount);
}
void QuestActionReceiver::PlayerGetInVehicleQuestAction(int idCar, const std::string& carName) {
    Tell(&IQuestAction::PlayerGetInVehicleQuestAction, idCar, carName);
}
void QuestActionReceiver::PlayerGetOutVehicleQuestAction(Vec3 pos) {
    Tell(&IQuestAction::PlayerGetOutVehicleQuestAction, pos);
}
void QuestActionReceiver::VehicleChangeHPAction(int ownerID, int otherID, float currentHP, float maxHP) {
    Tell(&IQuestAction::VehicleChangeHPAction, ownerID, otherID, currentHP, maxHP);
}
void QuestActionReceiver::VehicleWasDestroy(int vehicleID) { Tell(&IQuestAction::VehicleWasDestroy, vehicleID); }
void QuestActionReceiver::VehicleRemoveFromInactiveSector(int vehicleID) {
    Tell(&IQuestAction::VehicleRemoveFromInactiveSector, vehicleID);
}
void QuestActionReceiver::VehicleWasAttachAerostat(int vehicleID) {
    Tell(&IQuestAction::VehicleWasAttachAerostat, vehicleID);
}
void QuestActionReceiver::VehicleWasDetachAerostat(int vehicleID) {
    Tell(&IQuestAction::VehicleWasDetachAerostat, vehicleID);
}
void QuestActionReceiver::NPCWasAttachAerostat(int npcID) { Tell(&IQuestAction::NPCWasAttachAerostat, npcID); }
void QuestActionReceiver::NPCWasDetachAerostat(int npcID) { Tell(&IQuestAction::NPCWasDetachAerostat, npcID); }
void QuestActionReceiver::AerostatBind(int id) { Tell(&IQuestAction::AerostatBind, id); }
void QuestActionReceiver::AerostatBrakeBind(int id) { Tell(&IQuestAction::AerostatBrakeBind, id); }

/// No helper counts these.
void QuestActionReceiver::RemoveItemById(int id) {
    if (quest) quest->LetCurrentTask([id](AbstractTask& task) { task.RemoveItemById(id); });
}

}  // namespace Vontra::Zan::Mission::QuestManager
