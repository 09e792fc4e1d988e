#include "npc/NPCStatus.h"

#include <algorithm>

#include "npc/NPCInfo.h"

namespace Vontra::Zan::Mission::NPC {

std::shared_ptr<NPCStatus> NPCStatus::Create(const NPCInfo& info, int id) {
    auto status = std::make_shared<NPCStatus>();
    status->NPCID = id;
    status->Info = &info;
    status->CurrentHP = info.maxHealth;
    status->AreaSettings = info.areaSettings;
    return status;
}

void NPCStatus::AttackedByID(int id) {
    if (id != -1 && !IsWasAttackedByID(id)) attackers->push_back(id);
}
bool NPCStatus::IsWasAttackedByID(int id) const {
    return std::find(attackers->begin(), attackers->end(), id) != attackers->end();
}

void NPCStatus::DamageNPC(float damage, double now) {
    CurrentHP -= damage;
    damages.push_back({now, damage});
}
float NPCStatus::GetDamageForLastSecond(double now) {
    std::erase_if(damages, [&](const DamageAtTime& each) { return now - each.Time > 1; });
    float sum = 0;
    for (const DamageAtTime& each : damages) sum += each.Damage;
    return sum;
}

}  // namespace Vontra::Zan::Mission::NPC
