#pragma once

#include "engine/math/Curve.h"
#include "services/content/IInfo.h"
#include "services/items/Currencies.h"
#include "services/items/IRewardableInfo.h"
#include "services/items/RewardType.h"
#include "world/area/AreaState.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Area {

struct StateToMapIcon {
    AreaState FIELD(State);
    Map::MapIconType FIELD_AS(IconType, "MapIconType");
};

/// How the player makes himself a name there.
struct GrayAreaHint {
    std::string FIELD(Text, "", "Text");
    std::string FIELD(Icon, "", "Drawing");
};

/// The gang among those who walk there.
struct AreaSpawnSet {
    Curve FIELD(AreaStateToSpawnChance);  ///< 0 to 1, by state
    std::vector<std::string> FIELD(SpawnPedestrians, {}, "NPC");
};

/// A district that a gang holds, or held.
struct AreaInfo final : IInfo, Zan::Common::Items::IRewardableInfo {
    DECLARE_RECORD()
    int FIELD(maxReputationValue, 100, nullptr, {1, 1e6});
    int FIELD(lightGreenTimer, 0, "s", {0, 1e6});  ///< until it is his
    int FIELD(skipTimerPrice, 0, nullptr, {0, 1e6});
    std::string FIELD(skipTimerCurrency, Currencies::Gems, "Currency");
    AreaState FIELD(defaultState);
    std::vector<std::string> FIELD(linkedAreas, {}, "Areas");  ///< that he can turn to next
    AreaSpawnSet FIELD(spawnSet);
    Curve FIELD(areaStateToMaxGuards);

    std::string FIELD(titleNameKey, "", "Text");
    std::string FIELD(gangSprite, "", "Drawing");
    std::string FIELD(spriteForReward, "", "Drawing");
    std::vector<StateToMapIcon> FIELD(stateToMapIcons);
    std::vector<GrayAreaHint> FIELD(grayAreaHints);
    Template FIELD(rewardCutscene);

    Map::MapIconType GetMapIcontTypeForState(AreaState state) const {
        for (const StateToMapIcon& each : stateToMapIcons) {
            if (each.State == state) return each.IconType;
        }
        return Map::MapIconType::None;
    }

    std::string GetIcon() const override { return gangSprite; }
    const std::string& GetRewardTitleKey() const override { return titleNameKey; }
    RewardType GetRewardType() const override { return RewardType::AreaReputation; }
    const std::string& GetRewardIcon() const override { return spriteForReward; }
    bool IsPluralReward() const override { return true; }
    Template GetRewardCutscene() const override { return rewardCutscene; }
};

}  // namespace Vontra::Zan::Mission::Area
