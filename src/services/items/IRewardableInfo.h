#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/objects/Template.h"

namespace Vontra::Zan::Common::Items {

enum class MarketCategoryType;
enum class RewardType;

/// What can be given to the player, and how that is shown.
class IRewardableInfo {
public:
    virtual ~IRewardableInfo() = default;

    virtual const std::string& GetRewardTitleKey() const = 0;
    virtual RewardType GetRewardType() const = 0;
    virtual const std::string& GetRewardIcon() const = 0;
    virtual bool IsPluralReward() const = 0;  ///< an amount is shown with it
    virtual bool IsHighlitedReward() const { return false; }
    virtual Color GetHighlitedRewardColor() const { return {}; }
    virtual Template GetRewardCutscene() const { return {}; }
    virtual int GetRewardTier() const { return 0; }
    virtual MarketCategoryType GetMarketCategory() const { return {}; }
};

}  // namespace Vontra::Zan::Common::Items
