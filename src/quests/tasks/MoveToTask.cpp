#include "combat/targetmark/ITargetMarkManager.h"
#include "core/pool/IPoolManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/tasks/AbstractTask.h"
#include "world/gps/IGpsManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He has to get to where this stands.
class MoveToTask final : public AbstractTask {
    COMPONENT()
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});

    Inject<IGpsManager> gpsManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoolManager> poolManager;
    Inject<ITargetMarkManager> targetMarkManager;

    Ref<Object> marker;

    void SetUpTask() override {
        gpsManager->SetNewDestination(Pose().Position(), GpsLineType::QuestMark);
        const Template& prefab = reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab;
        marker = &poolManager->GetFromPool(prefab, Pose().Position(), Pose().Rotation());
    }
    void UpdateProcess() override {
        targetMarkManager->UpdateSetDefaultTargetPoint(Pose().Position() + Vec3::Up());
        if (Distance(playerManager->GetPlayerPosition(), Pose().Position()) > radiusPointDetect) return;
        ClearTaskStaff();
        FinishTask();
    }
    void QuestFinished(bool) override { ClearTaskStaff(); }

    void ClearTaskStaff() {
        if (marker) poolManager->ReturnToPool(std::exchange(marker, {}).Get());  // from now on it is somebody else's
        gpsManager->DeleteDestination(GpsLineType::QuestMark);
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
