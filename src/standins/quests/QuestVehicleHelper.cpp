#include "quests/helpers/QuestVehicleHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestVehicleHelper::SpawnQuestCarAtPosition(const std::string&, const std::vector<std::string>&, CarBehaviourType,
                                                Vec3, Quat, VehicleGroup, const std::vector<Vec3>&, bool) {
    return -1;
}
int QuestVehicleHelper::SpawnSpecialVehicleAtPosition(const std::string&, const Object&, VehicleGroup, bool) {
    return -1;
}
bool QuestVehicleHelper::IsSpecialVehicleName(const std::string&) const { return false; }
void QuestVehicleHelper::RememberVehicle(int, VehicleGroup) {}
QuestVehicleStatus* QuestVehicleHelper::GetQuestVehicleStatusById(int) { return nullptr; }
bool QuestVehicleHelper::IsIDQuestVehicle(int) const { return false; }
std::vector<int> QuestVehicleHelper::GetIdsByGroup(VehicleGroup) const { return {}; }
std::vector<Vec3> QuestVehicleHelper::GetQuestVehicleWayPoints(int) const { return {}; }
bool QuestVehicleHelper::IsSmartVehicle(int) const { return false; }
void QuestVehicleHelper::SetBehaviorForSmartVehicle(int, CarBehaviourType) {}
void QuestVehicleHelper::SetVehicleRemovableInactiveSector(int, bool) {}
bool QuestVehicleHelper::IsPlayerInCar(int) const { return false; }
void QuestVehicleHelper::DestroyVehicle(int) {}
bool QuestVehicleHelper::RemoveVehicleFromQuest(int) { return false; }
void QuestVehicleHelper::RemoveAllVehiclesFromQuest() {}
void QuestVehicleHelper::ToggleVehicleDeliveryBlock(bool) {}
bool QuestVehicleHelper::IsVehicleDeliveryBlocked() const { return false; }
void QuestVehicleHelper::ToggleVehicleInteractionBlock(bool) {}
bool QuestVehicleHelper::IsVehicleInteractionBlocked() const { return false; }
bool QuestVehicleHelper::IsCanInteractWithVehicle(int) const { return true; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
