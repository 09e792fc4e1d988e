#include <cmath>

#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Destination.h"
#include "quests/tasks/HealthPercent.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

namespace {

struct SpecificPoints {
    std::vector<Spot> FIELD(Points);
    float FIELD(NotCloseDistance, 0, "m", {0, 1e4});  // from him, where he gets the task
    bool FIELD(SelectNewEachTime);                    // also when he has to begin anew
};

}  // namespace

/// He has to bring his vehicle to a place, and leave it there.
class GetOutToPointTask final : public AbstractTask {
    COMPONENT()
    static constexpr float SpeedForAutoExit = 1;  // km/h

    bool FIELD(selectClosestPoint);  // one of the specific ones; else it is where this stands
    SpecificPoints FIELD(specificPoints);
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});
    int FIELD(percentHPCarFail, 1, "%", {0, 100});  // as little left of the vehicle is a failure; 0: never
    bool FIELD(failQuestIfCarDamaged);
    bool FIELD(autoExitFromVehicleNearPoint);
    bool FIELD(waitPlayerInput);  // there it only stops, and he gets out himself
    bool FIELD(failQuestIfExitNotInPoint);

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Destination destination;
    std::optional<Spot> chosen;
    bool hardStopStarted = false, getOutCalled = false, isDriving = false;

    void SetUpTask() override {
        const Spot place = ChoosePlace();
        destination.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, place.position,
                         place.rotation);
    }
    Spot ChoosePlace() {
        if (!selectClosestPoint || specificPoints.Points.empty()) return {Pose().Position(), Pose().Rotation()};
        if (!chosen || specificPoints.SelectNewEachTime) chosen = NearestOfThoseFarEnough();
        return *chosen;
    }
    /// The farthest one if none is far enough.
    Spot NearestOfThoseFarEnough() const {
        const Vec3 player = playerManager->GetPlayerPosition();
        const auto distance = [&](const Spot& each) { return Distance(each.position, player); };
        const Spot* nearest = nullptr;
        for (const Spot& each : specificPoints.Points) {
            const bool isFarEnough = distance(each) > specificPoints.NotCloseDistance;
            if (isFarEnough && (!nearest || distance(each) < distance(*nearest))) nearest = &each;
        }
        return nearest ? *nearest : *std::ranges::max_element(specificPoints.Points, {}, distance);
    }

    void UpdateProcess() override {
        destination.Update(*QuestReferences->VehicleHelper);
        IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        const bool isThere = hardStopStarted || destination.IsPlayerWithin(radiusPointDetect);
        const bool brings = actor && QuestReferences->VehicleHelper->DrivesHisVehicle();
        if (autoExitFromVehicleNearPoint && brings && isThere) Stop(*actor);
        const bool isThrownOff = std::exchange(isDriving, actor) && !actor && IsFalling();
        if (isThrownOff && !isThere) Lose(false, QuestLoss::LeftVehicle);  // and goes back for it
    }
    bool IsFalling() const {
        return dynamic_cast<const IRagdollPlayerActor*>(currentActorProcessor->GetCurrentActor());
    }
    /// Who comes fast slides on, and can't drive back.
    void Stop(IPlayerActorWithVehicle& actor) {
        if (!std::exchange(hardStopStarted, true)) {
            actor.ToggleHardStopVehicle(true);
            if (waitPlayerInput) QuestReferences->VehicleHelper->ToggleVehicleInteractionBlock(false);
        }
        if (waitPlayerInput || std::abs(actor.GetVehicleSpeed()) > SpeedForAutoExit) return;
        if (!std::exchange(getOutCalled, true)) actor.GetOutFromVehicle(false);
    }

    void VehicleChangeHPAction(int vehicleID, int, float currentHP, float maxHP) override {
        if (percentHPCarFail == 0 || !playerManager->IsCarIDPlayer(vehicleID, false)) return;
        if (HealthPercent(currentHP, maxHP) <= percentHPCarFail) Lose(failQuestIfCarDamaged, QuestLoss::VehicleDamaged);
    }
    std::optional<int> LeastVehicleHealth() const override {
        return failQuestIfCarDamaged ? std::optional(percentHPCarFail) : std::nullopt;
    }
    void PlayerGetOutVehicleQuestAction(Vec3 vehicle) override {
        if (!QuestReferences->VehicleHelper->HasLeftHisVehicle()) return;
        const bool isThere = hardStopStarted || Distance(vehicle, destination.Place()) <= radiusPointDetect;
        if (!isThere) return Lose(failQuestIfExitNotInPoint, QuestLoss::LeftVehicle);
        CleanUp();
        FinishTask();
    }
    void Lose(bool wholeQuest, QuestLoss why) {
        CleanUp();
        wholeQuest ? QuestReferences->QuestManagerInstance->FailCurrentQuest(why) : FailTask();
    }
    void QuestFinished(bool) override { CleanUp(); }
    void CleanUp() {
        destination.Hide();
        IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        if (hardStopStarted && actor) actor->ToggleHardStopVehicle(false);
        hardStopStarted = getOutCalled = isDriving = false;
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
