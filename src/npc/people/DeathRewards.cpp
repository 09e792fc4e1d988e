#include "npc/people/DeathRewards.h"

#include <algorithm>

#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"

namespace Vontra::Zan::Mission::NPC {

void DeathRewards::Give(const NPCStatus& dead, Vec3 position, const Loot::LootInfo& commonLootInfo) const {
    DropLoot(dead, position, commonLootInfo);
    AreaReputationContainer name = dead.AreaSettings;
    int room = 0;
    if (!areaManager->AreaReputationCanBeChanged(name.Area, room)) return;
    name.ReputationValue = std::clamp(name.ReputationValue, 0, room);
    if (name.ReputationValue > 0) areaManager->ChangeAreaReputation(name, true);
}

void DeathRewards::DropLoot(const NPCStatus& dead, Vec3 position, const Loot::LootInfo& commonLootInfo) const {
    const bool isTutorial = gameModeManager->CurrentGameMode() == GameModeType::Tutorial;
    if (isTutorial || dead.Info->lootInfo.loots.empty()) return;
    std::vector<Loot::Drop> drops = dead.Info->lootInfo.GetDropLoot(*random);
    std::ranges::move(commonLootInfo.GetDropLoot(*random), std::back_inserter(drops));
    pickupManager->DropLoot(drops, position, Vec3::Up());
}

}  // namespace Vontra::Zan::Mission::NPC
