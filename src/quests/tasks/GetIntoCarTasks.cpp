#include <algorithm>

#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/helpers/QuestTimerHelper.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Marker.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/targetmark/ITargetMarkManager.h"

// He has to find himself a seat.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// In any vehicle of that make.
class GetIntoCarTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(carName, "", "Vehicle");

    void PlayerGetInVehicleQuestAction(int, const std::string& name) override {
        if (name == carName) FinishTask();
    }
};

/// In one of those that the quest has brought.
class GetIntoSpawnedCarTask final : public AbstractTask {
    COMPONENT()
    static constexpr const char* MessageKey = "GetIntoSpawnedCarTaskMessage";

    VehicleGroup FIELD(vehicleGroup, VehicleGroup::Player);
    float FIELD(timeLimit, -1, "s", {-1, 1e4});  // then the quest is lost; up to 0: never
    float FIELD(messageDelay, 20, "s");          // until he is told again to hurry

    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Marker arrow;
    std::vector<int> ids;
    double nextMessageTime = 0;

    void SetUpTask() override {
        ids = QuestReferences->VehicleHelper->GetIdsByGroup(vehicleGroup);
        if (SitsInOneOfThem()) return FinishTask();
        nextMessageTime = 0;
        if (timeLimit > 0) QuestReferences->TimerHelper->SetQuestTime(timeLimit, true);
    }
    /// Not while he only walks to it, or climbs out.
    bool SitsInOneOfThem() const {
        const IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        return actor && currentActorProcessor->IsPlayerCarDrive() && IsOneOfThem(actor->GetVehicleID());
    }
    bool IsOneOfThem(int id) const { return std::ranges::find(ids, id) != ids.end(); }

    void UpdateProcess() override {
        const QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        std::erase_if(ids, [&](int id) { return !vehicles.IsVehicleThere(id); });
        const QuestVehicleStatus* const first = ids.empty() ? nullptr : vehicles.GetQuestVehicleStatusById(ids.front());
        if (!first) return GiveUp("none of its vehicles is left");
        arrow.Show(QuestReferences->GreenArrowPrefab, first->CurrentPosition);
        targetMarkManager->UpdateSetDefaultTargetPoint(first->CurrentPosition + Vec3::Up());
        if (timeLimit > 0) Hurry(*first);
    }
    void Hurry(const QuestVehicleStatus& vehicle) {
        QuestReferences->TimerHelper->TogglePause(currentActorProcessor->IsCarIDPlayer(vehicle.Id, false));
        if (GetTime().Now() < nextMessageTime) return;
        nextMessageTime = GetTime().Now() + messageDelay;
        commonGameUIController->CreateInGameMessage(localizationManager->Translate(MessageKey), MessageType::SitInCar,
                                                    {});
    }

    void PlayerGetInVehicleQuestAction(int id, const std::string&) override {
        if (!IsOneOfThem(id)) return;
        CleanUp();
        FinishTask();
    }
    void QuestFinished(bool) override { CleanUp(); }
    void CleanUp() {
        if (timeLimit > 0) QuestReferences->TimerHelper->StopTimer();
        arrow.Hide();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
