#include <algorithm>

#include "combat/camera/CameraRayResult.h"
#include "combat/camera/IGameCamera.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/encounters/BaseRandomEncounterController.h"
#include "quests/questmanager/IQuestManager.h"
#include "world/area/IAreaManager.h"
#include "world/district/IDistrictManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// Somebody strange walks past. Whoever stares at him finds out what he is like.
class NPCRandomEncounterController final : public BaseRandomEncounterController {
    RECORD()

    Inject<IPedestrianManager> pedestrianManager;
    Inject<INPCManager> npcManager;
    Inject<INPCSettings> npcSettings;
    Inject<IUniversalDialer> universalDialer;
    Inject<IGameCamera> gameCamera;
    Inject<IDistrictManager> districtManager;
    Inject<IAreaManager> areaManager;
    Inject<IPoolManager> poolManager;
    Inject<IQuestManager> questManager;
    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<Random> random;
    Inject<Time> time;

    enum class State { WaitSpawnNPC, CheckNPCState, PointOnNPC, Completed };
    static constexpr int Nobody = -1;
    static constexpr double Never = -1;

    const NPCRandomEncounterInfo* info = nullptr;
    State state = State::WaitSpawnNPC;
    std::string targetName;
    int targetNpcID = Nobody;
    double startInFocusTime = Never;  // s

    void Init(const BaseRandomEncounterInfo& ofThis) override {
        info = &dynamic_cast<const NPCRandomEncounterInfo&>(ofThis);
    }
    bool IsActual() const override { return state != State::Completed && !questManager->IsQuestActive(); }

    // Who comes.

    std::string NeedSpawnSpecificPedestrian(int sector, Vec3 position) override {
        if (state != State::WaitSpawnNPC || random->Share() > info->spawnChance) return {};
        const std::vector<const EncounterNPC*> possible = PossibleNPCs(sector, position);
        if (possible.empty()) return {};
        return targetName = random->Pick(possible, possible.front())->NPCName;
    }
    std::vector<const EncounterNPC*> PossibleNPCs(int sector, Vec3 position) const {
        const std::string area = districtManager->GetAreaForSector(sector, position);
        const AreaState areaState = area == AreaNames::None ? AreaState::Gray : areaManager->GetAreaState(area);
        const auto isHere = [&](const EncounterSpawnArea& each) {
            return each.Area == area && each.State == areaState;
        };
        std::vector<const EncounterNPC*> possible;
        for (const EncounterNPC& each : info->npcVariants) {
            if (each.SpawnEverywhere || std::ranges::any_of(each.SpawnAreas, isHere)) possible.push_back(&each);
        }
        return possible;
    }
    void ReceiveEvent(const Fact& fact) override {
        if (const auto* const spawned = std::get_if<PedestrianSpawned>(&fact)) {
            const bool isHe = !spawned->isGuard && spawned->pedestrianName == targetName;
            if (state != State::WaitSpawnNPC || !isHe) return;
            targetNpcID = spawned->id;
            state = State::CheckNPCState;
        } else if (const auto* const hit = std::get_if<HitNPCContainer>(&fact)) {
            if (targetNpcID != Nobody && hit->npcWasDie && hit->ownerID == targetNpcID) state = State::Completed;
        }
    }

    // What becomes of him.

    bool IsWalking() const { return pedestrianManager->GetTargetTransform(targetNpcID); }
    bool IsAwake() const {
        return npcManager->GetTargetTransform(targetNpcID) &&
               universalDialer->Dial<IHitReceiverManager>(targetNpcID).IsHitTargetLivelyAndNotDead(targetNpcID, {}, {});
    }

    void ProcessFixedUpdate() override {
        if (IsWalking() && IsStaredAt()) {
            pedestrianManager->HandOver(targetNpcID);
            npcSettings->AddAttackerIDtoNPC(targetNpcID, playerManager->GetPlayerID());  // he takes it for one
            state = State::PointOnNPC;
        }
        if (state == State::CheckNPCState) WaitForPlayer();
        if (state == State::PointOnNPC) PointAtHim();
    }
    void WaitForPlayer() {
        if (IsAwake()) {
            state = State::PointOnNPC;
        } else if (!IsWalking()) {
            targetNpcID = Nobody;
            state = State::WaitSpawnNPC;
        } else if (Distance(playerManager->GetPlayerPosition(), *FindPosition()) <= info->nearPlayerRadius) {
            state = State::PointOnNPC;
        }
    }
    void PointAtHim() {
        Vec3 head;
        const auto place = Find(head);
        if (!place) {
            state = State::Completed;
            return;
        }
        targetMarkManager->SetTarget("NPCEncounterTarget", targetNpcID, *place, {head.x, head.y * 0.5f, head.z});
    }
    std::optional<Vec3> Find(Vec3& head) const {
        if (IsWalking()) return pedestrianManager->GetPedestrianPosition(targetNpcID, head);
        if (IsAwake()) return npcManager->GetNPCPosition(targetNpcID, head);
        return {};
    }
    std::optional<Vec3> FindPosition() const override {
        Vec3 head;
        return Find(head);
    }
    bool IsStaredAt() {
        const CameraRayResult focus = gameCamera->GetCameraFocus();
        if (!focus.GotObject || focus.HittedId != targetNpcID) {
            startInFocusTime = Never;
            return false;
        }
        if (startInFocusTime == Never) startInFocusTime = time->Now();
        return time->Now() - startInFocusTime >= info->criticalFocusTime;
    }

    /// The dead stay with those who look after them.
    void DeInit() override {
        if (targetNpcID == Nobody) return;
        targetMarkManager->RemoveTargetMark(targetNpcID);
        if (IsWalking()) {
            poolManager->ReturnToPool(pedestrianManager->RemovePedestrianControl(targetNpcID).model);
        } else if (IsAwake()) {
            poolManager->ReturnToPool(npcManager->RemoveNPCControl(targetNpcID).model);
        }
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
