#pragma once

#include "services/content/IInfo.h"
#include "services/items/Currencies.h"
#include "services/items/IRewardableInfo.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Common::Items {

struct CurrencyInfo final : IInfo, IRewardableInfo {
    RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");
    RewardType FIELD(rewardType);
    Template FIELD(rewardCutscene);

    std::string GetIcon() const override { return icon; }
    const std::string& GetRewardTitleKey() const override { return titleKey; }
    RewardType GetRewardType() const override { return rewardType; }
    const std::string& GetRewardIcon() const override { return icon; }
    bool IsPluralReward() const override { return true; }
    Template GetRewardCutscene() const override { return rewardCutscene; }
};

}  // namespace Vontra::Zan::Common::Items
