#include <algorithm>

#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "world/targetmark/ITargetMarkManager.h"

// Vehicles that belong to the quest, and whether he may use any.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// The one in which he sits, if he does.
class RememberPlayerVehicleTask final : public AbstractTask {
    COMPONENT()
    VehicleGroup FIELD(vehicleGroup, VehicleGroup::Player);
    bool FIELD(failQuestIfDestroy, true);
    bool FIELD(destroyAfterQuest);

    Inject<ICurrentActorProcessor> currentActorProcessor;

    void SetUpTask() override {
        const IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        if (actor && actor->GetVehicleID() != -1) Remember(actor->GetVehicleID());
        FinishTask();
    }
    void Remember(int id) const {
        QuestReferences->VehicleHelper->RememberVehicle(id, vehicleGroup);
        QuestVehicleStatus& status = *QuestReferences->VehicleHelper->GetQuestVehicleStatusById(id);
        status.FailQuestIfDestroyed = failQuestIfDestroy;
        status.DestroyAfterQuest = destroyAfterQuest;
    }
};

class ReleaseSpawnedCarTask final : public AbstractTask {
    COMPONENT()
    VehicleGroup FIELD(groupForRemove, VehicleGroup::Player);

    void SetUpTask() override {
        QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        for (const int id : vehicles.GetIdsByGroup(groupForRemove)) vehicles.RemoveVehicleFromQuest(id);
        FinishTask();
    }
};

/// Those of his enemies, also if one was a wreck before.
class DestroyQuestVehicleTask final : public AbstractTask {
    COMPONENT()
    static constexpr int All = -1;
    int FIELD(targetCount, All, nullptr, {-1, 1000});

    Inject<ISmartCarManager> smartCarManager;
    Inject<ITargetMarkManager> targetMarkManager;
    std::vector<int> vehicleIDs;
    int destroyedCount = 0;

    void SetUpTask() override {
        vehicleIDs = QuestReferences->VehicleHelper->GetIdsByGroup(VehicleGroup::Enemy);
        destroyedCount = 0;
        CountTheGone();
    }
    void UpdateProcess() override {
        if (CountTheGone()) return;
        for (const int id : vehicleIDs) {
            if (const auto pose = smartCarManager->GetVehiclePositionAndRotation(id))
                targetMarkManager->SetTarget("QuestRedTarget", id, pose->position);
        }
    }
    void VehicleWasDestroy(int id) override {
        Count(id);
        FinishIfDone();
    }

    bool CountTheGone() {
        for (const int id : std::vector(vehicleIDs)) {
            if (!QuestReferences->VehicleHelper->IsVehicleThere(id)) Count(id);
        }
        return FinishIfDone();
    }
    void Count(int id) {
        if (!QuestReferences->VehicleHelper->RemoveVehicleFromQuest(id)) return;
        std::erase(vehicleIDs, id);
        ++destroyedCount;
    }
    bool FinishIfDone() {
        if (targetCount == All ? !vehicleIDs.empty() : destroyedCount < targetCount) return false;
        FinishTask();
        return true;
    }
};

/// None can be ordered.
class BlockVehicleDeliveryTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(isBlocked);

    void SetUpTask() override {
        QuestReferences->VehicleHelper->ToggleVehicleDeliveryBlock(isBlocked);
        FinishTask();
    }
};

/// He stays in his vehicle, or without one.
class BlockVehicleInteractionsTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(isBlocked);

    void SetUpTask() override {
        QuestReferences->VehicleHelper->ToggleVehicleInteractionBlock(isBlocked);
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
