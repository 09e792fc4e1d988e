#pragma once

#include "combat/fraction/FractionType.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Avatar.h"
#include "engine/objects/Template.h"
#include "engine/render/models/ModelView.h"
#include "npc/NPCBehaviourType.h"
#include "services/content/IInfo.h"
#include "world/area/AreaReputationContainer.h"
#include "world/loot/LootInfo.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::NPC {

struct NPCWeaponSettings {
    std::string FIELD(weaponName, "", "NPCWeapon");
    Vec3 FIELD(PositionOffset, {}, "m");  ///< of its model in the hand
    Quat FIELD(RotationOffset);
    bool FIELD(NotUseByDefault);  ///< only once it is given out
};

/// What someone shouts with his hands.
struct NPCTauntAnimationsSet {
    static constexpr const char* Folder = "taunts";
    std::vector<Asset<AnimationClip>> FIELD(animationClips);
};

/// A kind of person: how he looks, what he can take, whose side he is on and what he does about it.
struct NPCInfo : IInfo {
    DECLARE_RECORD()

    Template FIELD(modelPrefab);              ///< with a ModelHelper
    Template FIELD(ragdollPrefab);            ///< the same, while he lies or hangs
    std::vector<ModelPaints> FIELD(clothes);  ///< one of these he wears; {} is as the model has them
    Asset<Avatar> FIELD(animatorAvatar);
    AnimatorController FIELD(smartOverrideAnimator);  ///< while he fights
    NPCWaitingType FIELD(waitingAnimType, NPCWaitingType::FightIdle);
    Asset<NPCTauntAnimationsSet> FIELD(tauntAnimationsSet);
    std::vector<std::string> FIELD(animationSetIdList, {}, "PedestrianAnimationSet");
    std::string FIELD(vocalizeHit, "None", "SoundTypes");
    std::string FIELD(vocalizeTaunt, "None", "SoundTypes");

    float FIELD(maxHealth, 100, nullptr, {0, 1e9});
    float FIELD(npcPower, 1, nullptr, {0.001, 1e6});  ///< divides what the player's power adds to his blows
    FractionType FIELD(fraction, FractionType::Civilian);
    Vec3 FIELD(npcShootOffset, {}, "m");  ///< from his feet to where others aim
    std::vector<NPCWeaponSettings> FIELD(usedWeapons);
    NPCBehaviourType FIELD(preferedBehaviour, NPCBehaviourType::Running);
    MapIconType FIELD(preferedIconType, MapIconType::RedDot);
    bool FIELD(notDisplayHealthBar);
    int FIELD(startPriority);  ///< of those who may act at once
    bool FIELD(isUniqueNPC);   ///< there is but one of him

    AreaReputationContainer FIELD(areaSettings);  ///< what his death does to the player's name
    LootInfo FIELD(lootInfo);                     ///< that he leaves behind

    // The box before a pedestrian in which he sees what is in his way.
    Vec3 FIELD(forwardSensorOffset, Vec3(0.002f, 1.076f, 0.87f), "m");
    Vec3 FIELD(sensorHalfExtends, Vec3(0.4f, 1, 0.5f), "m");
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
