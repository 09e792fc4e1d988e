#include <algorithm>

#include "combat/camera/IGameCamera.h"
#include "combat/universaldialing/AreaCleaner.h"
#include "npc/QuestSpawns.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/QuestNpcHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Corners.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/targetmark/ITargetMarkManager.h"

// People whom a quest brings: friends, enemies, and whoever hangs on a balloon.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Those of an earlier task stay, but the quest counts them no longer. Where he is sent they come before him, as soon
/// as he doesn't see the place, and wait until he is there or hurts one of them.
class SpawnQuestNPCTask final : public AbstractTask {
    COMPONENT()
    std::vector<QwestNPCSpawn> FIELD(spawnsNPC);
    float FIELD(clearAreaRadius, 1, "m", {0, 100});

    Inject<IGameCamera> gameCamera;
    Inject<INPCManager> npcManager;
    Inject<INPCSettings> npcSettings;
    Inject<ISectorManager> sectorManager;
    Corners corners;
    std::vector<int> early;  // in the order of their spawns
    bool areCalm = false;

    void PrepareTask(bool isViewTurned) override {
        const auto mayCome = [&](const QwestNPCSpawn& each) {
            const Vec3 place = each.SpawnPosition.position;
            const bool isSeen = !isViewTurned && gameCamera->IsInSight(place, Corners::Far);
            return sectorManager->IsInActiveSector(place) && !isSeen;
        };
        if (!early.empty()) {
            if (std::ranges::any_of(early, [this](int id) { return IsHurt(id); })) Rouse(true);
        } else if (std::ranges::all_of(spawnsNPC, mayCome)) {
            Spawn(spawnsNPC);
            early = QuestReferences->NpcHelper->GetIdCache();
            for (const int id : early) npcSettings->SetNPCBehaviour(id, NPCBehaviourType::QuestActor1);
            areCalm = true;
        }
    }
    bool IsHurt(int id) const {
        float maxHealth = 0;
        return npcManager->GetNPCHealth(id, maxHealth) < maxHealth;
    }
    void Rouse(bool areAttacked) {
        using enum NPCBehaviourType;
        if (!std::exchange(areCalm, false)) return;
        for (size_t i = 0; i < early.size(); ++i) {
            const NPCBehaviourType planned = spawnsNPC[i].BehaviourType;
            npcSettings->SetNPCBehaviour(early[i],
                                         areAttacked && planned == QuestActor1 ? ChaseAndAttackPlayer : planned);
        }
    }

    void SetUpTask() override {
        early.empty() ? Spawn(FromCorners()) : Rouse(false);
        early.clear();
        FinishTask();
    }
    /// He looks on: whoever comes to attack him comes from where he doesn't see it.
    std::vector<QwestNPCSpawn> FromCorners() const {
        using enum NPCBehaviourType;
        std::vector<QwestNPCSpawn> all = spawnsNPC;
        std::vector<Vec3> taken;
        for (QwestNPCSpawn& each : all) {
            Vec3& place = each.SpawnPosition.position;
            const bool comes =
                each.BehaviourType == ChaseAndAttackPlayer || each.BehaviourType == ChaseAndDistanceAttack;
            if (comes) place = corners.Near(place, taken);
            taken.push_back(place);
        }
        return all;
    }
    void Spawn(const std::vector<QwestNPCSpawn>& people) {
        QuestReferences->NpcHelper->RemoveAllNpcsFromQuest();
        // All places first: who has just come is not to be sent away again.
        for (const QwestNPCSpawn& each : people) {
            QuestReferences->SpawnCleaner->Clear(each.SpawnPosition.position, clearAreaRadius, false);
        }
        for (const QwestNPCSpawn& each : people) QuestReferences->NpcHelper->SpawnQuestNPC(each);
    }
};

/// Until none of them is left; also those who died before, or went where nobody is.
class KillQuestNPCTask final : public AbstractTask {
    COMPONENT()
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<INPCManager> npcManager;

    void SetUpTask() override { ReleaseTheDead(); }
    void UpdateProcess() override {
        if (ReleaseTheDead()) return;
        for (const int id : QuestReferences->NpcHelper->GetIdCache()) {
            Vec3 headOffset;
            const Vec3 position = npcManager->GetNPCPosition(id, headOffset);
            targetMarkManager->SetTarget("EnemyTarget", id, position, headOffset);
        }
    }
    void NpcKilledAction(int npcID, int, Vec3, Fraction::FractionType) override {
        Release(npcID);
        FinishIfNobodyIsLeft();
    }

    bool ReleaseTheDead() {
        for (const int id : QuestReferences->NpcHelper->GetIdCache()) {
            if (QuestReferences->NpcHelper->GetQuestNPCStatusByID(id)->IsWasKilled ||
                !npcManager->GetTargetTransform(id))
                Release(id);
        }
        return FinishIfNobodyIsLeft();
    }
    void Release(int id) {
        if (QuestReferences->NpcHelper->RemoveNpcFromQuest(id)) targetMarkManager->RemoveTargetMark(id);
    }
    bool FinishIfNobodyIsLeft() {
        if (QuestReferences->NpcHelper->GetSpawnedQuestNPCCount() > 0) return false;
        FinishTask();
        return true;
    }
};

/// Anybody of that kind, as long as the player kills him.
class KillNPCFactionTask final : public AbstractTask {
    COMPONENT()
    int FIELD(targetKillCount, 1, nullptr, {1, 1e4});
    Fraction::FractionType FIELD(npcFraction);

    Inject<IPlayerManager> playerManager;
    int npcKilled = 0;

    void SetUpTask() override { npcKilled = 0; }
    void NpcKilledAction(int, int killerID, Vec3, Fraction::FractionType fraction) override {
        const bool byPlayer = killerID == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(killerID, false);
        if (byPlayer && fraction == npcFraction && ++npcKilled >= targetKillCount) FinishTask();
    }
};

class ChangeQuestNPCBehaviourTask final : public AbstractTask {
    COMPONENT()
    NPCBehaviourType FIELD(newBehaviour);

    Inject<INPCSettings> npcSettings;

    void SetUpTask() override {
        for (const int id : QuestReferences->NpcHelper->GetIdCache()) npcSettings->SetNPCBehaviour(id, newBehaviour);
        FinishTask();
    }
};

class ReleaseAllSpawnedNPCTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->NpcHelper->RemoveAllNpcsFromQuest();
        FinishTask();
    }
};

/// Until each of them hangs on a balloon, or is dead or gone.
class WaitAttachAerostatNPC final : public AbstractTask {
    COMPONENT()
    Inject<ITargetMarkManager> targetMarkManager;

    void UpdateProcess() override {
        const std::vector<int> ids = QuestReferences->NpcHelper->GetIdCache();
        if (ids.empty()) return GiveUp("nobody is left for a balloon");
        if (std::ranges::count_if(ids, [this](int id) { return IsDone(id); }) == std::ssize(ids)) FinishTask();
    }
    bool IsDone(int id) const {
        const QuestNpcStatus& status = *QuestReferences->NpcHelper->GetQuestNPCStatusByID(id);
        const bool isGone = status.IsWasKilled || !QuestReferences->NpcHelper->GetTargetNpcTransform(id);
        if (status.IsAttachToAerostat || isGone) return true;
        Vec3 offset;
        const Vec3 position = QuestReferences->NpcHelper->GetNPCPosition(id, offset);
        targetMarkManager->SetTarget("Aerostat", id, position, {offset.x, offset.y * 0.5f, offset.z});
        return false;
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
