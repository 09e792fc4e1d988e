#include "engine/math/Scalar.h"
#include "engine/ui/graphics/Bar.h"
#include "market/itemdetails/ItemDetailsPanel.h"
#include "market/itemdetails/ItemStatView.h"
#include "services/stats/StatSkillInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// One level of a skill.
class StatItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Inject<Storage::IStorageManager> storageManager;
    Ref<Bar> PART(itemSlider);
    Ref<Rows> PART(statsPlace);

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const StatSkillInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest*) override {
        const auto& skill = As<StatSkillInfo>(state);
        buyButton->SetInteractable(storageManager->GetItemCount(skill.currencyName) >= state.Price);
        const SkillLevels levels = shopItems->FindLevelsForSkillInfo(skill);
        const int level = state.IsBought ? levels.Level : levels.Level - 1;
        itemSlider->SetNotches(levels.MaxLevel);
        itemSlider->SetShare(static_cast<float>(level) / static_cast<float>(levels.MaxLevel));
        ShowStats<ItemStatPercentView>(*statsPlace, StatsOf(skill, state.IsBought));
    }
    std::vector<HolderStatInfo> StatsOf(const StatSkillInfo& skill, bool isBought) const {
        std::vector<HolderStatInfo> stats;
        for (const StatsUpgrade& upgrade : skill.statsUpgrade) {
            std::optional<HolderStatInfo> info = DescribeStat(upgrade.statName);
            if (!info) continue;
            info->MaxValue = statsManager->GetStatMaxValue(upgrade.statName);
            const auto percent = [&](float value) { return value * 100 / info->MaxValue; };
            info->CurrentValue = percent(statsManager->GetStatValue(upgrade.statName));
            if (!isBought) {
                info->UpgradedValue =
                    percent(statsManager->GetStatValueWithAddModifier(upgrade.statName, upgrade.modifier));
            }
            stats.push_back(*std::move(info));
        }
        return stats;
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
