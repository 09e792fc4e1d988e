#include "quests/helpers/QuestVehicleHelper.h"

#include <algorithm>

#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/HealthPercent.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

// How they come into the quest.

int QuestVehicleHelper::SpawnQuestCarAtPosition(const std::string& vehicleName,
                                                const std::vector<std::string>& npcNames,
                                                CarBehaviourType behaviourType, Vec3 pos, Quat rot, VehicleGroup group,
                                                const std::vector<Vec3>& wayPoints, bool blockInteract) {
    const int id = smartCarManager->SpawnSmartCar(vehicleName, npcNames, pos, rot);
    QuestVehicleStatus& status = Remember(id, group);  // its driver may ask for the way at once
    status.QuestWayPoints = wayPoints;
    status.InteractionBlocked = blockInteract;
    smartCarManager->SetCarBehaviour(id, behaviourType);
    return id;
}

int QuestVehicleHelper::SpawnSpecialVehicleAtPosition(const std::string& vehicleName, const Object& spawnPoint,
                                                      VehicleGroup group, bool blockInteract) {
    const int id = specialVehicleManager->SpawnSpecialVehicle(vehicleName, spawnPoint);
    if (id != -1) Remember(id, group).InteractionBlocked = blockInteract;
    return id;
}

bool QuestVehicleHelper::IsSpecialVehicleName(const std::string& vehicleName) const {
    return specialVehicleManager->IsSpecialVehicleName(vehicleName);
}

void QuestVehicleHelper::RememberVehicle(int id, VehicleGroup group) { Remember(id, group); }

QuestVehicleStatus& QuestVehicleHelper::Remember(int id, VehicleGroup group) {
    QuestVehicleStatus* status = GetQuestVehicleStatusById(id);
    if (!status) {
        status = vehicles.emplace_back(std::make_unique<QuestVehicleStatus>()).get();
        status->Id = id;
        SetVehicleRemovableInactiveSector(id, false);
    }
    status->Group = group;
    return *status;
}

// What is known of them.

QuestVehicleStatus* QuestVehicleHelper::GetQuestVehicleStatusById(int id) {
    const auto found = std::ranges::find(vehicles, id, [](const auto& each) { return each->Id; });
    return found == vehicles.end() ? nullptr : found->get();
}
const QuestVehicleStatus* QuestVehicleHelper::GetQuestVehicleStatusById(int id) const {
    return const_cast<QuestVehicleHelper*>(this)->GetQuestVehicleStatusById(id);
}
bool QuestVehicleHelper::IsIDQuestVehicle(int id) const { return GetQuestVehicleStatusById(id); }

std::vector<int> QuestVehicleHelper::GetIdsByGroup(VehicleGroup vehicleGroup) const {
    std::vector<int> ids;
    for (const auto& each : vehicles) {
        if (each->Group == vehicleGroup) ids.push_back(each->Id);
    }
    return ids;
}

std::vector<Vec3> QuestVehicleHelper::GetQuestVehicleWayPoints(int id) const {
    const QuestVehicleStatus* const status = GetQuestVehicleStatusById(id);
    return status ? status->QuestWayPoints : std::vector<Vec3>();
}

void QuestVehicleHelper::Mark(int id, bool QuestVehicleStatus::*what, bool value) {
    if (QuestVehicleStatus* const status = GetQuestVehicleStatusById(id)) status->*what = value;
}

/// The last place is kept while nobody holds it.
void QuestVehicleHelper::UpdateProcess() {
    for (const auto& each : vehicles) {
        if (IsPlayerInCar(each->Id)) {
            each->CurrentPosition = playerManager->GetPlayerPosition();
        } else if (const IVehicleManager* const owner = FindOwner(each->Id)) {
            const auto pose = owner->GetVehiclePositionAndRotation(each->Id);
            if (!pose) continue;
            each->CurrentPosition = pose->position;
            each->CurrentRotation = pose->rotation;
        }
    }
}

void QuestVehicleHelper::VehicleChangeHPAction(int vehicleID, int, float currentHP, float maxHP) {
    const int least = IsPlayerInCar(vehicleID) ? questVehicles->GetLeastVehicleHealth(vehicleID) : 0;
    if (least > 0 && Tasks::HealthPercent(currentHP, maxHP) <= least)
        QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::VehicleDamaged);
}
void QuestVehicleHelper::VehicleWasDestroy(int vehicleID) {
    QuestVehicleStatus* const status = GetQuestVehicleStatusById(vehicleID);
    if (!status || !status->FailQuestIfDestroyed) return;
    status->DestroyAfterQuest = false;  // its wreck stays
    QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::VehicleDamaged);
}

// What is done with them.

IVehicleManager* QuestVehicleHelper::FindOwner(int id) const {
    for (IVehicleManager& each : vehicleManagers) {
        if (each.IsContainsID(id)) return &each;
    }
    return nullptr;
}

bool QuestVehicleHelper::IsVehicleThere(int id) const { return IsPlayerInCar(id) || FindOwner(id); }
bool QuestVehicleHelper::IsAnyThere(const std::vector<int>& ids) const {
    return std::ranges::any_of(ids, [this](int id) { return IsVehicleThere(id); });
}
bool QuestVehicleHelper::IsHisVehicleNear(Vec3 place, float distance) const {
    return std::ranges::any_of(vehicles, [&](const auto& each) {
        return each->Group == VehicleGroup::Player && IsVehicleThere(each->Id) &&
               Distance(each->CurrentPosition, place) < distance;
    });
}
bool QuestVehicleHelper::IsSmartVehicle(int id) const { return smartCarManager->IsContainsID(id); }
bool QuestVehicleHelper::IsPlayerInCar(int id) const { return playerManager->IsCarIDPlayer(id, false); }
bool QuestVehicleHelper::IsHisVehicle(bool orTheLastOne) const {
    const std::vector<int> his = GetIdsByGroup(VehicleGroup::Player);
    return his.empty() ||
           std::ranges::any_of(his, [&](int id) { return playerManager->IsCarIDPlayer(id, orTheLastOne); });
}
bool QuestVehicleHelper::DrivesHisVehicle() const { return playerManager->IsPlayerCarDrive() && IsHisVehicle(false); }
bool QuestVehicleHelper::HasLeftHisVehicle() const { return IsHisVehicle(true); }

void QuestVehicleHelper::SetBehaviorForSmartVehicle(int id, CarBehaviourType behaviourType) {
    smartCarManager->SetCarBehaviour(id, behaviourType);
}

void QuestVehicleHelper::SetVehicleRemovableInactiveSector(int id, bool removable) {
    if (IsPlayerInCar(id)) {
        playerManager->SetCarRemovableInactiveSector(id, removable);
    } else if (IVehicleManager* const owner = FindOwner(id)) {
        owner->SetCarRemovableInactiveSector(id, removable);
    }
}

void QuestVehicleHelper::DestroyVehicle(int id) {
    if (currentActorProcessor->IsCarIDPlayer(id, false)) {
        IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        if (actor) actor->GetOutFromVehicle(true);
    }
    for (IVehicleManager& each : vehicleManagers) {
        if (each.IsContainsID(id)) each.RemoveVehicleControl(id);
    }
}

bool QuestVehicleHelper::RemoveVehicleFromQuest(int id) {
    const auto found = std::ranges::find(vehicles, id, [](const auto& each) { return each->Id; });
    if (found == vehicles.end()) return false;
    const std::unique_ptr<QuestVehicleStatus> status = std::move(*found);
    vehicles.erase(found);
    if (status->DestroyAfterQuest) {
        DestroyVehicle(id);
        return true;
    }
    SetVehicleRemovableInactiveSector(id, true);
    if (IsSmartVehicle(id)) SetBehaviorForSmartVehicle(id, CarBehaviourType::CowardCar);
    return true;
}

void QuestVehicleHelper::RemoveAllVehiclesFromQuest() {
    std::vector<int> ids;
    for (const auto& each : vehicles) ids.push_back(each->Id);
    for (const int id : ids) RemoveVehicleFromQuest(id);
}

void QuestVehicleHelper::ToggleVehicleDeliveryBlock(bool state) {
    vehicleDeliveryBlocked = state;
    if (state) vehicleDeliveryManager->RemoveVehiclesInDelviery();
}
bool QuestVehicleHelper::IsVehicleDeliveryBlocked() const { return vehicleDeliveryBlocked; }

void QuestVehicleHelper::ToggleVehicleInteractionBlock(bool state) {
    vehicleInteractionBlocked = state;
    IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
    if (actor) actor->ToggleInteractionButton(!state);
}
bool QuestVehicleHelper::IsVehicleInteractionBlocked() const { return vehicleInteractionBlocked; }

bool QuestVehicleHelper::IsCanInteractWithVehicle(int id) const {
    const QuestVehicleStatus* const status = GetQuestVehicleStatusById(id);
    return !vehicleInteractionBlocked && !(status && status->InteractionBlocked);
}

void QuestVehicleHelper::ResetHelper() {
    RemoveAllVehiclesFromQuest();
    vehicleDeliveryBlocked = false;
    if (vehicleInteractionBlocked) ToggleVehicleInteractionBlock(false);  // or he could never get out again
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
