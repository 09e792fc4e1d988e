#pragma once

#include "combat/camera/ICameraManager.h"
#include "core/container/Inject.h"
#include "npc/INPCManager.h"
#include "npc/boss/IBossManager.h"
#include "npc/shoot/INPCShootManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "traffic/smartcars/ISmartCarManager.h"

namespace Vontra::Zan::Mission::Duel {

/// What hands that fight know of the game.
struct FighterNeighbours {
    Inject<Player::IPlayerManager> player;
    Inject<Camera::ICameraManager> camera;
    Inject<Boss::IBossManager> bosses;
    Inject<NPC::INPCManager> npcs;
    Inject<NPC::INPCSettings> npcSettings;
    Inject<NPC::INPCShootManager> shots;
    Inject<SmartCars::ISmartCarManager> cars;
    Inject<Inventory::IInventoryManager> inventory;
};

}  // namespace Vontra::Zan::Mission::Duel
