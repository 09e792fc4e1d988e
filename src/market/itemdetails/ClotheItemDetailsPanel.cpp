#include "market/itemdetails/ItemDetailsPanel.h"
#include "market/itemdetails/ItemStatView.h"
#include "services/items/ClothesInfo.h"
#include "services/stats/StatTypeInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class ClotheItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Ref<Text> PART(descriptionText);
    Ref<Rows> PART(statsPlace);
    Ref<Object> PART(equipClotheButton);
    Ref<Object> PART(unEquipClotheButton);

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const ClothesInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest* forQuest) override {
        const auto& clothes = As<ClothesInfo>(state);
        const bool isEquipped = shopItems->IsEquipped(clothes, forQuest);
        descriptionText->SetText(Translate(clothes.descriptionKey));
        equipClotheButton->SetActive(state.IsBought && !isEquipped);
        unEquipClotheButton->SetActive(state.IsBought && isEquipped && !clothes.isDefaultCloth);
        ShowStats<ItemStatSliderView>(*statsPlace, StatsOf(clothes, isEquipped));
    }
    std::vector<HolderStatInfo> StatsOf(const ClothesInfo& clothes, bool isEquipped) const {
        std::vector<HolderStatInfo> stats;
        for (const StatsUpgrade& upgrade : clothes.statsUpgrade) {
            const auto* const stat = databaseManager->FindInfo<StatTypeInfo>(upgrade.statName);
            if (!stat || stat->hideStatInShop) continue;
            HolderStatInfo info = *DescribeStat(upgrade.statName);
            info.CurrentValue = statsManager->GetStatModifiers(upgrade.statName);
            info.MaxValue = stat->GetMaxArg();
            if (!isEquipped) info.UpgradedValue = statsManager->GetStatModifiers(upgrade.statName, clothes.GetName());
            stats.push_back(std::move(info));
        }
        return stats;
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
