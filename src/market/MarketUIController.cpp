#include <algorithm>
#include <stdexcept>

#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "market/IMarketContents.h"
#include "market/IMarketUIController.h"
#include "market/filters/MarketFilters.h"
#include "market/mascots/MascotInfo.h"
#include "services/items/ItemInfo.h"
#include "services/stats/StatSkillInfo.h"

namespace Vontra::Zan::Global::Market {

namespace {

/// How a kind of goods is shown.
struct CategoryStuff {
    MarketCategoryType FIELD(Type);
    std::string FIELD(NameKey, "", "Text");
    std::string FIELD(Icon, "", "Drawing");
    int FIELD(OrderPriority);  ///< the highest comes first
};

}  // namespace

class MarketUIController final : public Component,
                                 public virtual IMarketUIController,
                                 public virtual IMarketContents,
                                 public virtual IPostResolved {
    COMPONENT()

    std::vector<CategoryStuff> FIELD(categoriesStuffs);
    std::vector<MarketCategoryType> FIELD(categoriesForRecommendedMascot);
    std::string FIELD(defaultTopUpgradeSprite, "", "Drawing");
    Color FIELD(weaponSliderColor);  ///< of the bar that shows its level
    Color FIELD(skilSliderColor);

    Inject<IDatabaseManager> databaseManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IShopItems> shopItems;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IWeaponModsManager> weaponModsManager;
    MarketFilters filters;

    std::vector<ShopItemState> allShopItems;

    /// Nobody: storage, whom the market needs, asks for the names of categories.
    const TypeList* PostResolveDependency() const override { return Dependencies<IDatabaseManager>(); }
    void PostResolved() override {
        for (const auto* const item : databaseManager->GetAllInfoByType<ShopItemInfo>()) {
            allShopItems.push_back({.Item = item});
        }
    }

    // -- Categories

    const CategoryStuff& StuffOf(MarketCategoryType category) const {
        const auto found = std::ranges::find(categoriesStuffs, category, &CategoryStuff::Type);
        if (found != categoriesStuffs.end()) return *found;
        throw std::out_of_range("Not found stuff for category '" + ToText(category) + "'.");
    }
    std::string GetCategoryNameKey(MarketCategoryType category) const override { return StuffOf(category).NameKey; }
    std::string GetSmallIconForCategory(MarketCategoryType category) const override { return StuffOf(category).Icon; }

    std::vector<MarketCategoryInfo> GetCategories(const MarketRequest& request) const override {
        std::vector<const CategoryStuff*> shown;
        for (const MarketCategoryType category : CandidatesFor(request.SelectedMascotName)) {
            if (filters.Count(request, category, allShopItems) > 0) shown.push_back(&StuffOf(category));
        }
        std::ranges::stable_sort(shown, std::greater(), &CategoryStuff::OrderPriority);
        std::vector<MarketCategoryInfo> categories;
        for (const CategoryStuff* const each : shown) {
            categories.push_back({each->Type, each->NameKey, each->Icon, each->Type == request.SelectedCategory});
        }
        return categories;
    }
    std::vector<MarketCategoryType> CandidatesFor(const std::string& mascotName) const {
        const MascotInfo* const mascot = mascotManager->GetMascotInfo(mascotName);
        return mascot ? mascot->GetMarketCategories() : categoriesForRecommendedMascot;
    }

    // -- Sellers

    std::vector<MarketMascotInfo> GetMascots(const MarketRequest& request) const override {
        std::vector<std::pair<int, MarketMascotInfo>> mascots;
        for (const MascotInfo* const mascot : mascotManager->GetMascotInfos()) {
            const bool isHere =
                mascot->mascotType == MascotType::Simple || mascot->GetName() == request.AvailableSecretMascotName;
            if (!isHere) continue;
            const MarketMascotInfo info = Describe(*mascot, request);
            mascots.emplace_back(info.Icon.empty() ? LockedPriority : mascot->orderPriority, info);
        }
        std::ranges::stable_sort(mascots, std::greater(), [](const auto& each) { return each.first; });
        std::vector<MarketMascotInfo> sorted;
        for (auto& [priority, info] : mascots) sorted.push_back(std::move(info));
        return sorted;
    }
    static constexpr int LockedPriority = -100;

    MarketMascotInfo Describe(const MascotInfo& mascot, const MarketRequest& request) const {
        MarketMascotInfo info{.Name = mascot.GetName(), .NameKey = mascot.nameKey, .BackColor = mascot.mascotColor};
        if (!mascot.mechanicName.empty()) info.Level = mechanicsManager->GetMechanicLevel(mascot.mechanicName);
        if (info.Level != 0) info.Icon = mascot.mascotIcon;
        info.IsSelected = info.Name == request.SelectedMascotName;
        return info;
    }

    // -- Items

    void Refresh() override {
        for (ShopItemState& each : allShopItems) each = shopItems->GetState(*each.Item);
    }
    std::vector<const ShopItemInfo*> GetItems(const MarketRequest& request) override {
        std::vector<const ShopItemInfo*> items;
        for (const ShopItemState* const each : filters.Filter(request, allShopItems)) items.push_back(each->Item);
        return items;
    }
    MarketContentInfo Describe(const ShopItemInfo& item, const Quest* forQuest) const override {
        const ShopItemState state = shopItems->GetState(item);
        MarketContentInfo info{
            .Name = item.GetName(),
            .NameKey = item.titleKey,
            .SmallIcon = GetSmallIconForCategory(item.GetMarketCategory()),
            .SmallIconBackColor = state.Mascot ? state.Mascot->mascotColor : Color(),
            .Icon = item.icon,
            .MechanicLevel = state.Tier(),
            .IsEnoughMechanicLevel = state.IsUnlocked(),
            .IsEquipped = shopItems->IsEquipped(item, forQuest),
            .IsBought = !state.IsForSale(),
            .Price = item.currencyPrice,
            .DicscountPrice = state.Price,
            .PriceCurrencyIcon = shopItems->GetCurrencyIcon(item.currencyName),
            .Discount = state.Discount,
            .UpgradeTopSprite = defaultTopUpgradeSprite,
        };
        const auto* const weapon = dynamic_cast<const WeaponInfo*>(&item);
        if (weapon && state.IsBought) AddLevelOfWeapon(*weapon, info);
        if (const auto* const skill = dynamic_cast<const StatSkillInfo*>(&item)) {
            AddLevelOfSkill(*skill, state.IsBought, info);
        }
        if (const auto* const consumable = dynamic_cast<const ItemInfo*>(&item)) {
            info.Count = storageManager->GetItemCount(info.Name);
            info.MaxCount = shopItems->GetMaxCount(*consumable);
        }
        return info;
    }
    void AddLevelOfWeapon(const WeaponInfo& weapon, MarketContentInfo& info) const {
        info.MaxLevel = static_cast<int>(weapon.WeaponLevels().size());
        info.IsNeedExpBar = info.MaxLevel > 0;
        info.ExpBarColor = weaponSliderColor;
        info.CurrentLevel = weaponModsManager->GetWeaponLevel(info.Name) + 1;
        const std::string modification = shopItems->GetAttackModification(weapon);
        if (!modification.empty()) info.UpgradeTopSprite = weaponModsManager->GetModeIcon(modification, true);
    }
    void AddLevelOfSkill(const StatSkillInfo& skill, bool isBought, MarketContentInfo& info) const {
        const SkillLevels levels = shopItems->FindLevelsForSkillInfo(skill);
        info.MaxLevel = levels.MaxLevel;
        info.CurrentLevel = isBought ? levels.Level : levels.Level - 1;
        info.IsNeedExpBar = info.CurrentLevel > 0;
        info.ExpBarColor = skilSliderColor;
    }
};

}  // namespace Vontra::Zan::Global::Market
