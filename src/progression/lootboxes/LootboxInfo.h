#pragma once

#include "services/content/IInfo.h"
#include "services/items/IRewardableInfo.h"
#include "services/items/MarketCategoryType.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Global::Lootboxes {

/// A box that he owns until he opens it: what is in it is decided then.
struct LootboxInfo final : IInfo, IRewardableInfo {
    RECORD()
    std::string FIELD(icon, "", "Drawing");
    std::string FIELD(gachaName, "", "Gacha");
    std::string FIELD(rewardTitleKey, "", "Text");
    bool FIELD(isHighlighted);
    Color FIELD(highlightColor);
    Template FIELD(rewardCutscene);  ///< when he receives it
    Template FIELD(lootboxOpenCutscene);
    Template FIELD(lootboxIdleCutscene);  ///< as it waits to be opened
    int FIELD(tier);
    MarketCategoryType FIELD(marketCategoryType);

    std::string GetIcon() const override { return icon; }
    std::string Complaint(const IDatabaseManager&) const override {
        return gachaName.empty() ? "nothing is in it without a gachaName" : "";
    }
    const std::string& GetRewardTitleKey() const override { return rewardTitleKey; }
    RewardType GetRewardType() const override { return RewardType::Lootbox; }
    const std::string& GetRewardIcon() const override { return icon; }
    bool IsPluralReward() const override { return true; }
    bool IsHighlitedReward() const override { return isHighlighted; }
    Color GetHighlitedRewardColor() const override { return highlightColor; }
    Template GetRewardCutscene() const override { return rewardCutscene; }
    int GetRewardTier() const override { return tier; }
    MarketCategoryType GetMarketCategory() const override { return marketCategoryType; }
};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
