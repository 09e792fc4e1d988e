#pragma once

#include "npc/NPCBehaviourType.h"
#include "services/content/IInfo.h"
#include "world/area/AreaReputationContainer.h"
#include "world/loot/LootInfo.h"

namespace Vontra::Zan::Mission::Camp {

ENUM(CampDifficult, Easy = 0, Medium = 1, Hard = 2)

struct NPCWeaponState {
    std::string FIELD(WeaponName, "", "NPCWeapon");
    bool FIELD(IsAvailable);
};

/// Some of a gang, and what is special about them while they fight for their camp.
struct NPCInCamp {
    std::string FIELD(Name, "", "NPC");
    int FIELD(MaxCount, 1, nullptr, {1, 100});
    float FIELD(HealthMultipler, 1, nullptr, {0.01, 1e3});
    std::string FIELD(ForceUseWeapon, "", "NPCWeapon");  ///< empty: as each likes
    std::vector<NPCWeaponState> FIELD(ChangeWeaponStates);
    NPC::NPCBehaviourType FIELD(BehaviourType, NPC::NPCBehaviourType::ChaseAndAttackClosestEnemy);
    bool FIELD(UseSpecificAreaSettings);
    AreaReputationContainer FIELD(SpecificAreaSettings);
};

struct CampInfo final : IInfo {
    RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(area, "None", "Areas");
    CampDifficult FIELD(difficult);
    std::vector<NPCInCamp> FIELD(npcs);
    Loot::LootInfo FIELD(finalNPCAdditionalLoot);  ///< of the last one

    bool HasArea() const { return !area.empty() && area != "None"; }
};

}  // namespace Vontra::Zan::Mission::Camp

namespace Vontra {
using namespace Zan::Mission::Camp;
}
