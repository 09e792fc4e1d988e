#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::NPC {

/// How someone thinks.
ENUM(NPCBehaviourType, Running = 0, ChaseAndAttackPlayer = 1, QwestNPC1 = 3, ChaseAndAttackClosestEnemy = 4,
     QuestActor1 = 5, ChaseAndAttackOnlyWithLauncher = 7, ChaseAndDistanceAttack = 8,
     KeepPostAndAttack = 9)

/// How someone waits.
ENUM(NPCWaitingType, FightIdle = 0, LookAround = 100)

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
