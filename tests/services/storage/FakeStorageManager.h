#pragma once

#include "services/items/ItemViewInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra {

/// The player owns nothing, and gets nothing, unless a test says so.
struct FakeStorageManager : virtual Zan::Global::Storage::IStorageManager {
    using Saving = Zan::Global::Storage::Saving;

    bool IsItemBought(const std::string&) const override { return false; }
    int GetItemCount(const std::string&) const override { return 0; }
    void SetItemCount(const std::string&, int, Saving) override {}
    void ChangeItemCount(const std::string&, int, Saving) override {}
    void GiveReward(const Reward&, Equipping) override {}
    ItemViewInfo GetUIRewardItem(const Reward&) const override { return {}; }
    std::string GetIconByRewardType(RewardType) const override { return {}; }
    std::vector<const IInfo*> GetAllBoughtItems() const override { return {}; }
    std::vector<const ShopItemInfo*> GetAllBoughtItemsByCategory(MarketCategoryType) const override { return {}; }
    bool IsHaveAnyBoughtItemByCategory(MarketCategoryType, int) const override { return false; }
    int GetItemsCountForMechanicLevel(const std::string&, int) const override { return 0; }
};

}  // namespace Vontra
