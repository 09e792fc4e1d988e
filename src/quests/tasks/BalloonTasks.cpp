#include <algorithm>

#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Marker.h"
#include "world/balloons/IAerostatManager.h"
#include "world/targetmark/ITargetMarkManager.h"

// Vehicles that hang on balloons.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Until each of them does that isn't destroyed.
class WaitAttachAerostatCar final : public AbstractTask {
    COMPONENT()
    VehicleGroup FIELD(vehicleGroup, VehicleGroup::Player);

    Inject<ITargetMarkManager> targetMarkManager;
    std::vector<int> ids;

    void SetUpTask() override { ids = QuestReferences->VehicleHelper->GetIdsByGroup(vehicleGroup); }
    void UpdateProcess() override {
        if (!ids.empty() && !QuestReferences->VehicleHelper->IsAnyThere(ids))
            return GiveUp("none of its vehicles is left");
        if (std::ranges::count_if(ids, [this](int id) { return IsDone(id); }) == std::ssize(ids)) FinishTask();
    }
    bool IsDone(int id) const {
        const QuestVehicleStatus* const status = QuestReferences->VehicleHelper->GetQuestVehicleStatusById(id);
        if (!status || status->IsAttachToAerostat || !QuestReferences->VehicleHelper->IsVehicleThere(id)) return true;
        targetMarkManager->SetTarget("Aerostat", id, status->CurrentPosition, Vec3::Up());
        return false;
    }
};

/// He has to pull one of them to where this stands.
class BringAerostatCarTo final : public AbstractTask {
    COMPONENT()
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});
    bool FIELD(isForceBlowAerostatAfterBring, true);
    VehicleGroup FIELD(vehicleGroup, VehicleGroup::Player);

    Inject<IAerostatManager> aerostatManager;
    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IUniversalDialer> universalDialer;
    Marker marker;
    std::vector<int> ids;

    void SetUpTask() override {
        marker.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, Pose().Position(),
                    Pose().Rotation());
        ids = QuestReferences->VehicleHelper->GetIdsByGroup(vehicleGroup);
    }
    void UpdateProcess() override {
        if (!QuestReferences->VehicleHelper->IsAnyThere(ids)) return GiveUp("none of its vehicles is left");
        const Vec3 place = Pose().Position();
        targetMarkManager->UpdateSetDefaultTargetPoint(place + Vec3::Up());
        const bool isThere = Distance(playerManager->GetPlayerPosition(), place) <= radiusPointDetect;
        for (const int id : ids) {
            const QuestVehicleStatus* const status = QuestReferences->VehicleHelper->GetQuestVehicleStatusById(id);
            if (!status) continue;
            targetMarkManager->SetTarget("Aerostat", id, status->CurrentPosition, Vec3::Up());
            if (isThere && status->IsBindOnAerostat) return Bring(*status);
        }
    }
    void Bring(const QuestVehicleStatus& status) {
        const int id = status.Id;
        const Vec3 aside = (status.CurrentRotation * Vec3::Right()).Flat().Normalized();
        marker.Hide();
        QuestReferences->VehicleHelper->RemoveVehicleFromQuest(id);
        if (isForceBlowAerostatAfterBring) {
            aerostatManager->ForceBlow(id);
            constexpr float Speed = 5;  // m/s: it hangs right above him, and is to fall beside him
            universalDialer->Dial<IJumperReactableManager>(id).ApplyJumperForce(id, aside * Speed);
        }
        FinishTask();
    }
    void QuestFinished(bool) override { marker.Hide(); }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
