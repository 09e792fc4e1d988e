#include <algorithm>
#include <map>

#include "engine/math/Random.h"
#include "engine/navigation/Navigation.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/QuestNpcHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/HealthPercent.h"
#include "world/pickups/IPickupManager.h"
#include "world/targetmark/ITargetMarkManager.h"

// He takes from people what they carry.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

namespace {

class CollectItemTask : public AbstractTask {
    std::string FIELD(pickupName, "", "PickupName");
    int FIELD(targetPickupCount, 1, nullptr, {1, 1000});
    bool FIELD(dropItemIfDie, true);  // else as soon as somebody is hurt enough
    int FIELD(percentHPDrop, 1, "%", {0, 100});

protected:
    /// Whether being hurt like that makes one drop it. Who dies of one blow drops it then.
    bool DropsAlive(float currentHP, float maxHP) const {
        return !dropItemIfDie && HealthPercent(currentHP, maxHP) <= percentHPDrop;
    }
    void Drop(Vec3 place) {
        const Vec2 aside = random->InCircle();
        const Vec3 position = WithinReach(place + Vec3(aside.x, 0, aside.y));
        const int id = pickupManager->CreatePickupNonConsumable(pickupName, 1, position, {}, false);
        if (id != -1) dropped[id] = position;
    }
    void Collect() {
        if (++itemsCollected < targetPickupCount) return;
        Clear();
        FinishTask();
    }
    const std::map<int, Vec3>& Dropped() const { return dropped; }

    void SetUpTask() override { Clear(); }
    void PickUpTaskItemAction(const std::string& name, int) override {
        if (name == pickupName) Collect();
    }
    void RemoveItemById(int id) override { dropped.erase(id); }
    void QuestFinished(bool) override { Clear(); }

private:
    /// Not in the wall beside him, nor in the air where he was hit.
    Vec3 WithinReach(Vec3 place) const {
        constexpr float Far = 2;  // m
        const NavMesh* const ground = navigation->Mesh();
        return ground ? ground->Nearest(place, Far).value_or(place) : place;
    }
    void Clear() {
        for (const auto& [id, position] : std::exchange(dropped, {})) pickupManager->RemovePickup(id);
        itemsCollected = 0;
    }

    Inject<IPickupManager> pickupManager;
    Inject<Random> random;
    Inject<Navigation> navigation;
    std::map<int, Vec3> dropped;  // where those lie that he hasn't taken yet, by their ids
    int itemsCollected = 0;
};

}  // namespace

/// The people of the quest carry it. One who is gone has left it to him.
class CollectItemFromCustomNPCTask final : public CollectItemTask {
    COMPONENT()
    Inject<INPCManager> npcManager;
    Inject<ITargetMarkManager> targetMarkManager;

    void UpdateProcess() override {
        for (const auto& [id, position] : Dropped()) targetMarkManager->SetTarget("QuestItemTarget", id, position);
        for (const int id : QuestReferences->NpcHelper->GetIdCache()) {
            const QuestNpcStatus status = *QuestReferences->NpcHelper->GetQuestNPCStatusByID(id);
            if (status.IsWasKilled) {  // before he was asked for it
                TakeFrom(id, status.PlaceOfDeath);
            } else if (!npcManager->GetTargetTransform(id)) {
                QuestReferences->NpcHelper->RemoveNpcFromQuest(id);
                return Collect();
            }
        }
        const bool isSomethingLeft = !Dropped().empty() || QuestReferences->NpcHelper->GetSpawnedQuestNPCCount() > 0;
        if (!isSomethingLeft) GiveUp("fewer people carry something than he is to take it from");
    }
    void NpcKilledAction(int npcID, int, Vec3 position, Fraction::FractionType) override { TakeFrom(npcID, position); }
    void NPCChangeHPAction(int npcID, int, Vec3 position, Fraction::FractionType, float currentHP,
                           float maxHP) override {
        if (DropsAlive(currentHP, maxHP)) TakeFrom(npcID, position);
    }
    void TakeFrom(int npcID, Vec3 position) {
        if (QuestReferences->NpcHelper->RemoveNpcFromQuest(npcID)) Drop(position);
    }
};

/// Everybody of that kind whom he hurts or kills has one.
class CollectItemFromNPCFactionTask final : public CollectItemTask {
    COMPONENT()
    Fraction::FractionType FIELD(npcFraction);

    Inject<IPlayerManager> playerManager;
    std::vector<int> NPCAlreadyDrop;

    void SetUpTask() override {
        CollectItemTask::SetUpTask();
        NPCAlreadyDrop.clear();
    }
    void NpcKilledAction(int npcID, int killerID, Vec3 position, Fraction::FractionType fraction) override {
        TakeFrom(npcID, killerID, position, fraction);
    }
    void NPCChangeHPAction(int npcID, int attackerID, Vec3 position, Fraction::FractionType fraction, float currentHP,
                           float maxHP) override {
        if (DropsAlive(currentHP, maxHP)) TakeFrom(npcID, attackerID, position, fraction);
    }
    void TakeFrom(int npcID, int attackerID, Vec3 position, Fraction::FractionType fraction) {
        const bool byPlayer =
            attackerID == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(attackerID, false);
        if (!byPlayer || fraction != npcFraction || std::ranges::count(NPCAlreadyDrop, npcID) > 0) return;
        NPCAlreadyDrop.push_back(npcID);
        Drop(position);
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
