#pragma once

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "services/gamemode/IGameModeManager.h"
#include "world/area/IAreaManager.h"
#include "world/loot/LootInfo.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::NPC {

struct NPCStatus;

/// What someone's death leaves behind, and what it does to the player's name in his area.
class DeathRewards {
public:
    void Give(const NPCStatus& dead, Vec3 position, const Loot::LootInfo& commonLootInfo) const;

private:
    void DropLoot(const NPCStatus& dead, Vec3 position, const Loot::LootInfo& commonLootInfo) const;

    Inject<IPickupManager> pickupManager;
    Inject<IAreaManager> areaManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<Random> random;
};

}  // namespace Vontra::Zan::Mission::NPC
