#include <algorithm>

#include "combat/universaldialing/AreaCleaner.h"
#include "npc/QuestSpawns.h"
#include "npc/boss/IBossManager.h"
#include "quests/helpers/QuestBossHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "services/factmanager/Fact.h"
#include "world/targetmark/ITargetMarkManager.h"

// Giants whom a quest brings.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

namespace {

struct QuestBossSpawn {
    std::string FIELD(BossName, "", "Boss");
    Spot FIELD(SpawnPosition);
};

}  // namespace

/// Those of an earlier task are gone.
class SpawnBossTask final : public AbstractTask {
    COMPONENT()
    std::vector<QuestBossSpawn> FIELD(spawnBosses);
    float FIELD(clearAreaRadius, 1, "m", {0, 100});
    std::vector<Spot> FIELD(keyPoints);
    std::vector<NPCSpawnSet> FIELD(npcSpawnSets);

    void SetUpTask() override {
        QuestReferences->BossHelper->RemoveAllBossesFromQuest();
        for (const QuestBossSpawn& each : spawnBosses) {
            const auto& [position, rotation] = each.SpawnPosition;
            QuestReferences->SpawnCleaner->Clear(position, clearAreaRadius, true);
            QuestReferences->BossHelper->SpawnQuestBoss(each.BossName, position, rotation, {npcSpawnSets, keyPoints});
        }
        FinishTask();
    }
};

namespace {

/// Marks them while it waits.
class BossTask : public AbstractTask {
protected:
    void UpdateProcess() override {
        for (const int id : QuestReferences->BossHelper->GetBossesIDs()) {
            const Vec3 position = bossManager->GetBossPosition(id);
            if (position == Vec3()) continue;  // he is gone
            targetMarkManager->SetTarget("BossTarget", id, position, bossManager->GetBossMarkOffset(id));
        }
    }
    bool IsAlive(int id) const { return bossManager->IsBossAlive(id); }

private:
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IBossManager> bossManager;
};

}  // namespace

/// Also those who died before, or are gone.
class KillBossTask final : public BossTask {
    COMPONENT()
    void SetUpTask() override {
        for (const int id : QuestReferences->BossHelper->GetBossesIDs()) {
            if (!IsAlive(id)) QuestReferences->BossHelper->ForgetBoss(id);
        }
        FinishIfNoneIsLeft();
    }
    void BossKilledAction(int bossID) override {
        QuestReferences->BossHelper->ForgetBoss(bossID);
        FinishIfNoneIsLeft();
    }
    void FinishIfNoneIsLeft() {
        if (QuestReferences->BossHelper->GetSpawnedQuestBossCount() == 0) FinishTask();
    }
};

/// Until a hit leaves him that much of his health, or less; or that much or more.
class WaitBossHealthTask final : public BossTask {
    COMPONENT()
    float FIELD(targetHealthPercent, 0.5f, "share", {0, 1});
    bool FIELD(isGreater);

    void SetUpTask() override {  // one blow may have been enough for this, too
        const std::vector<int> bosses = QuestReferences->BossHelper->GetBossesIDs();
        if (!bosses.empty() && std::ranges::none_of(bosses, [this](int id) { return IsAlive(id); })) FinishTask();
    }
    void BossHittedAction(const Zan::Common::FactManager::HitBossContainer& hit) override {
        const float health = hit.bossHealthPercent;
        if (isGreater ? health >= targetHealthPercent : health <= targetHealthPercent) FinishTask();
    }
};

class TeleportBossTask final : public AbstractTask {
    COMPONENT()
    Spot FIELD(point);

    void SetUpTask() override {
        QuestReferences->BossHelper->TeleportBosses(point.position, point.rotation);
        FinishTask();
    }
};

class ToggleBossTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(hide);

    void SetUpTask() override {
        QuestReferences->BossHelper->ToggleBosses(!hide);
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
