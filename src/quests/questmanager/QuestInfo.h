#pragma once

#include "engine/data/Class.h"
#include "engine/objects/Template.h"
#include "monetization/weaponoffer/WeaponOfferContainer.h"
#include "quests/questmanager/QuestRewards.h"
#include "services/items/MarketCategoryType.h"
#include "world/area/AreaState.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Who calls the player for a quest.
struct CallInfo {
    std::string FIELD(CallerIcon, "", "Drawing");
    std::string FIELD(CallerName, "", "Text");
    int FIELD(MinDelay, 60, "s", {0, 1e6});  ///< until the next call, a whole number from here
    int FIELD(MaxDelay, 60, "s", {0, 1e6});  ///< to below here
};

struct AreaStateDependency {
    std::string FIELD(AreaName, "None", "Areas");
    Area::AreaState FIELD(MinAreaState);
    int FIELD(MinAreaReputation);
};

struct MechanicDependency {
    std::string FIELD(MechanicName, "", "Mechanics");
    int FIELD(MinMechanicLevel);
};

/// What the player sees of a quest before it begins.
struct BaseQuestInfo : Described {
    std::string questId;
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(descritionKey, "", "Text");
    std::string FIELD(questIcon, "", "Drawing");
    Map::MapIconType FIELD(mapIconType);                        ///< "None": it isn't on the map
    std::string FIELD(markPointerType, "", "TargetMarkNames");  ///< empty: nothing shows where it begins
};

/// A quest as data has it: "data/quests".
struct QuestInfo final : BaseQuestInfo {
    RECORD()
    bool FIELD(manualActivation);  ///< it can begin only while somebody wants it to
    bool FIELD(callToPlayer);
    CallInfo FIELD(callInfo);

    // What it waits for.
    std::vector<std::string> FIELD(questDependency, {}, "QuestName");
    bool FIELD(connectionDependency);  ///< the server's time
    std::vector<AreaStateDependency> FIELD(areaStateDependencies);
    std::vector<MechanicDependency> FIELD(mechanicDependencies);
    MarketCategoryType FIELD(itemCategoryDependency,
                             MarketCategoryType::Recomended);  ///< he needs one; up to here none
    int FIELD(itemTierDependency);

    // How it begins.
    bool FIELD(isNeedTeleportToStartPoint);
    bool FIELD(dontShowStartOffer);
    bool FIELD(dontShowMarketRecommends);
    bool FIELD(autoStartQuest);
    bool FIELD(noAdverts);  ///< after its talks: they would tear a big scene apart
    WeaponOfferContainer FIELD(weaponOfferContainer);
    bool FIELD(isTryWeaponQuest);
    std::string FIELD(tryWeaponQuestArea, "", "Areas");

    // What it pays.
    bool FIELD(isRepeatable);
    bool FIELD(isStarable);
    std::vector<RewardContainer> FIELD(rewardContainers);  ///< one for each time; the last one for all that follow
    StarThresholdContainer FIELD(starThresholds);

    std::string FIELD(analyticId, "none");
    bool FIELD(useFailInRateUs);
    Template FIELD(tasks);  ///< each is an object's AbstractTask, in this order; the first one is its start point
};

/// A quest with levels, the easiest first. It is there as long as one of them can be played.
struct QuestWithDifficultsInfo final : BaseQuestInfo {
    RECORD()
    std::vector<std::string> FIELD(questParts, {}, "QuestName");
};

}  // namespace Vontra::Zan::Mission::QuestManager
