#include "core/Manager.h"
#include "engine/math/Random.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/encounters/BaseRandomEncounterController.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/rewardui/IGameRewardView.h"
#include "services/items/ItemViewInfo.h"
#include "services/storage/IStorageManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// A parked car that somebody would pay for, if the player brought it to him.
class CarRandomEncounterController final : public BaseRandomEncounterController {
    RECORD()

    Inject<ITrafficManager> trafficManager;
    Inject<ISmartCarManager> smartCarManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;
    Inject<IStorageManager> storageManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IExpManager> expManager;
    Inject<ICarPlayerActor> carPlayerActor;
    Inject<IPlayerManager> playerManager;
    Inject<Random> random;

    enum class State { WaitSpawnCar, WaitCarNearPlayer, WaitTakeCar, WaitFinishQuest, Completed };
    static constexpr int None = -1;

    const CarRandomEncounterInfo* info = nullptr;
    const EncounterCarForSpawn* targetCar = nullptr;
    State state = State::WaitSpawnCar;
    int targetCarID = None;

    void Init(const BaseRandomEncounterInfo& ofThis) override {
        info = &dynamic_cast<const CarRandomEncounterInfo&>(ofThis);
        ChooseCar();
    }
    void ChooseCar() {
        targetCar = &info->carsVariants[random->Range(0, static_cast<int>(info->carsVariants.size()))];
        targetCarID = None;
        state = State::WaitSpawnCar;
    }
    /// Its own quest doesn't end it.
    bool IsActual() const override {
        return state == State::WaitFinishQuest || (state != State::Completed && !questManager->IsQuestActive());
    }

    const CarForSpawn* NeedSpawnSpecificTrafficCar() override {
        const bool comes = state == State::WaitSpawnCar && random->Share() <= info->spawnChance;
        return comes ? &targetCar->CarForSpawn : nullptr;
    }
    void ReceiveEvent(const Fact& fact) override {
        if (const auto* const spawned = std::get_if<TrafficCarSpawned>(&fact)) {
            if (state != State::WaitSpawnCar || spawned->vehicleName != targetCar->CarForSpawn.VehicleName) return;
            targetCarID = spawned->id;
            state = State::WaitCarNearPlayer;
        } else if (const auto* const finished = std::get_if<QuestFinished>(&fact)) {
            if (state != State::WaitFinishQuest || finished->questName != info->deliveryQuest) return;
            state = State::Completed;
            if (finished->isComplete) GiveRewardForCar();
        }
    }
    void GiveRewardForCar() const {
        expManager->AddExperience(targetCar->ExpReward);
        for (const Reward& reward : targetCar->Rewards) storageManager->GiveReward(reward);
        gameRewardView->Open(storageManager->GetUIRewardItems(targetCar->Rewards), {});
    }

    /// Nothing once it isn't in the street any more.
    std::optional<VehiclePose> FindCar() const {
        const auto inTraffic = trafficManager->GetVehiclePositionAndRotation(targetCarID);
        return inTraffic ? inTraffic : smartCarManager->GetVehiclePositionAndRotation(targetCarID);
    }
    std::optional<Vec3> FindPosition() const override {
        const auto car = FindCar();
        return car ? std::optional(car->position) : std::nullopt;
    }
    void ProcessFixedUpdate() override {
        if (state == State::WaitCarNearPlayer) WaitForPlayer();
        if (state == State::WaitTakeCar) WaitUntilHeTakesIt();
    }
    void WaitForPlayer() {
        const auto car = FindCar();
        if (!car) return ChooseCar();
        if (Distance(car->position, playerManager->GetPlayerPosition()) <= info->nearPlayerRadius)
            state = State::WaitTakeCar;
    }
    void WaitUntilHeTakesIt() {
        if (const auto car = FindCar()) {
            targetMarkManager->SetTarget("CarEncounterTarget", targetCarID, car->position, Vec3::Up());
        } else if (!currentActorProcessor->IsCarIDPlayer(targetCarID, false)) {
            state = State::Completed;
        } else if (carPlayerActor->IsCarIDPlayer(targetCarID) && playerManager->IsAlive()) {
            state = State::Completed;  // unless it begins
            questStarter->StartQuestNow(info->deliveryQuest);
            if (questManager->IsCurrentQuest(info->deliveryQuest)) state = State::WaitFinishQuest;
        }
    }

    /// Taken from its owner and dropped, it is gone.
    void DeInit() override {
        if (targetCarID == None) return;
        targetMarkManager->RemoveTargetMark(targetCarID);
        if (!trafficManager->RemoveVehicleControl(targetCarID)) smartCarManager->RemoveVehicleControl(targetCarID);
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
