#include "quests/helpers/QuestNpcHelper.h"

#include <algorithm>

#include "npc/QuestSpawns.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestNpcHelper::SpawnQuestNPC(const QwestNPCSpawn& spawn) {
    const int id = npcManager->SpawnQuestNPC(spawn);
    people.push_back({id});
    return id;
}

QuestNpcStatus* QuestNpcHelper::Find(int id) {
    const auto found = std::ranges::find(people, id, &QuestNpcStatus::Id);
    return found == people.end() ? nullptr : &*found;
}

const QuestNpcStatus* QuestNpcHelper::GetQuestNPCStatusByID(int id) const {
    return const_cast<QuestNpcHelper*>(this)->Find(id);
}
bool QuestNpcHelper::IsIDQuestNPC(int id) const { return GetQuestNPCStatusByID(id); }
int QuestNpcHelper::GetSpawnedQuestNPCCount() const { return static_cast<int>(people.size()); }

std::vector<int> QuestNpcHelper::GetIdCache() const {
    std::vector<int> ids;
    for (const QuestNpcStatus& each : people) ids.push_back(each.Id);
    return ids;
}

Vec3 QuestNpcHelper::GetNPCPosition(int id, Vec3& pointerOffset) const {
    return npcManager->GetNPCPosition(id, pointerOffset);
}
Object* QuestNpcHelper::GetTargetNpcTransform(int targetNPCid) const {
    return npcManager->GetTargetTransform(targetNPCid);
}
bool QuestNpcHelper::IsSomeoneFalling() const { return time->Now() < fallEnd; }

bool QuestNpcHelper::RemoveNpcFromQuest(int id) {
    if (std::erase_if(people, [id](const QuestNpcStatus& each) { return each.Id == id; }) == 0) return false;
    npcSettings->SetMapIconForNPC(id, MapIconType::None);
    npcSettings->SetNPCBehaviour(id, NPCBehaviourType::Running);
    npcSettings->SetNPCRemovableInactiveSector(id, true);
    npcSettings->SetNPCAdditionalActivityPriority(id, 0);
    return true;
}

void QuestNpcHelper::RemoveAllNpcsFromQuest() {
    for (const int id : GetIdCache()) RemoveNpcFromQuest(id);
}

void QuestNpcHelper::NpcKilledAction(int npcID, int, Vec3 position, Fraction::FractionType) {
    constexpr double FallTime = 1;  // s
    QuestNpcStatus* const status = Find(npcID);
    if (!status) return;
    status->IsWasKilled = true;
    status->PlaceOfDeath = position;
    fallEnd = time->Now() + FallTime;
}

void QuestNpcHelper::Mark(int id, bool QuestNpcStatus::*what, bool value) {
    if (QuestNpcStatus* const status = Find(id)) status->*what = value;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
