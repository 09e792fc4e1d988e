#pragma once

#include "services/content/IInfo.h"
#include "services/items/Currencies.h"
#include "services/items/IRewardableInfo.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Common::Items {

/// What the player can buy and own. Its key is what the storage counts.
struct ShopItemInfo : IInfo, IRewardableInfo {
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(descriptionKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");
    std::string FIELD(background, "", "Drawing");  ///< of its cell
    Template FIELD(shopModel);
    std::string FIELD(shopPreviewAnim, "", "ShopPreviewAnim");
    std::string FIELD(customMarketPreviewCutsceneName, "", "MarketPreviewItemInfoName");
    Template FIELD(rewardCutscene);  ///< shown when it is received

    std::string FIELD(currencyName, Currencies::Money, "Currency");
    int FIELD(currencyPrice, 0, nullptr, {0, 1e9});
    std::vector<MarketCategoryType> FIELD(marketCategories);  ///< the last one is its own
    std::string FIELD(mascotOwner, "", "Mascots");            ///< who sells it
    std::string FIELD(mascotBeforeBuyOwner, "", "Mascots");
    int FIELD(mascotOwnerMechanicLevelRequired);  ///< also its tier

    virtual bool IsCanEquip() const { return true; }
    virtual bool IsCanBuyMultipleTimes() const { return false; }
    bool IsBelongsToCategory(MarketCategoryType category) const;

    std::string GetIcon() const override { return icon; }
    const std::string& GetRewardTitleKey() const override { return titleKey; }
    const std::string& GetRewardIcon() const override { return icon; }
    Template GetRewardCutscene() const override { return rewardCutscene; }
    int GetRewardTier() const override { return mascotOwnerMechanicLevelRequired; }
    MarketCategoryType GetMarketCategory() const override;
};

}  // namespace Vontra::Zan::Common::Items
