#pragma once

#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "npc/NPCBehaviourType.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Someone whom a quest puts into the world.
struct QwestNPCSpawn {
    std::string FIELD(NPCName, "", "NPC");
    Spot FIELD(SpawnPosition);
    NPC::NPCBehaviourType FIELD(BehaviourType, NPC::NPCBehaviourType::Running);
    float FIELD(HealthMultipler, 1, nullptr, {0.01, 1e3});
    std::string FIELD(ForceUseWeapon, "", "NPCWeapon");  ///< empty: as he likes
};

struct NPCSpawnSet {
    std::vector<QwestNPCSpawn> FIELD(spawns);
};

/// What a boss finds where he fights.
struct BossTaskInfoContainer {
    std::vector<NPCSpawnSet> npcSpawnSets;  ///< who helps him, by the numbers that his mind knows
    std::vector<Spot> keyPoints;            ///< where he goes, the same
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
