#include "market/filters/MarketFilters.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <tuple>

#include "combat/weapon/WeaponInfo.h"
#include "market/mascots/MascotInfo.h"
#include "movement/ability/AbilityInfo.h"
#include "quests/questmanager/Quest.h"
#include "services/items/ClothesInfo.h"
#include "services/items/ItemInfo.h"
#include "services/stats/StatSkillInfo.h"
#include "services/stats/StatTypeInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market {

namespace {

using enum MarketFilterType;

constexpr MarketFilterType DefaultFilters[] = {MascotOwner, MascotSecret,      MascotLevel,      Category,
                                               TierLimit,   SkillsAvailable,   CurrencyValue,    EnoughCurrency,
                                               PowerValue,  DiscountsPriority, UnlockedPriority, GeneralRecommends,
                                               OwnedOrder};

/// Of the weapons and abilities that are his, what he uses comes first.
enum FilterItemCategroies {
    EquippedWeapon,
    BoughtWeapon,
    EquippedAbility,
    BoughtAbility,
    EquippedVehicle,
    BoughtVehicle,
    EquippedCloth,
    BoughtCloth,
    Other
};

constexpr int NoPower = -1;

/// Points for each place; 0: it doesn't sort.
int WeightOf(MarketFilterType type) {
    switch (type) {
        case CurrencyValue:
        case EnoughCurrency:
            return 100;
        case PowerValue:
            return 50;
        case DiscountsPriority:
            return 250;
        case UnlockedPriority:
            return 500;
        case OwnedOrder:
            return 5000;
        case GeneralRecommends:
            return 100000;
        default:
            return 0;
    }
}

template <class Action>
void ForEachFilter(const MarketRequest& request, Action action) {
    if (request.UseDefaultFilters) std::ranges::for_each(DefaultFilters, action);
    std::ranges::for_each(request.SpecificFilters, action);
}

bool IsWithinLimit(int tier, int limit, TierLimitType type) {
    switch (type) {
        case TierLimitType::None:
            return true;
        case TierLimitType::Equal:
            return tier == limit;
        case TierLimitType::Greater:
            return tier > limit;
        case TierLimitType::Smaller:
            return tier < limit;
        case TierLimitType::GreaterOrEqual:
            return tier >= limit;
        case TierLimitType::SmallerOrEqual:
            return tier <= limit;
    }
    return false;
}

bool IsInCategory(const ShopItemState& item, MarketCategoryType category) {
    if (item.Item->marketCategories.empty()) return false;
    if (category == MarketCategoryType::Recomended) return true;
    return category == MarketCategoryType::Owned ? item.IsBought : item.Item->IsBelongsToCategory(category);
}

bool HelpsWithQuest(const ShopItemInfo& item, const Quest* quest) {
    if (!quest || quest->ItemCategoryDependency() == MarketCategoryType::Recomended) return true;
    const std::string& name = item.GetName();
    return (quest->IsWeaponQuest() && (name == ItemNames::SmallMedkit || name == ItemNames::Armor)) ||
           (quest->IsVehicleQuest() && name == ItemNames::RepairKit) ||
           item.IsBelongsToCategory(quest->ItemCategoryDependency());
}

/// Who sells it to him: some things come from somebody else until he has them.
const std::string& EffectiveOwnerOf(const ShopItemState& item) {
    const ShopItemInfo& info = *item.Item;
    return info.mascotBeforeBuyOwner.empty() || item.IsBought ? info.mascotOwner : info.mascotBeforeBuyOwner;
}

int CurrencyRankOf(const std::string& currency) {
    if (currency == Currencies::Money) return 1;
    if (currency == Currencies::Gems) return 2;
    if (currency == Currencies::SkillPoints) return 3;
    throw std::out_of_range("the market doesn't know what " + currency + " is worth");
}

float PowerOf(const ShopItemInfo& item) {
    const auto* const upgrading = dynamic_cast<const IStatsUpgradeInfo*>(&item);
    float power = NoPower;
    if (!upgrading) return power;
    for (const StatsUpgrade& each : upgrading->GetStatsUpgrade()) {
        if (each.statName == StatTypes::PlayerPower) power = each.modifier;
    }
    return power;
}

bool AreInSamePlace(const IInfo& worn, const ShopItemInfo& item) {
    if (const auto* const weapon = dynamic_cast<const WeaponInfo*>(&item)) {
        const auto* const other = dynamic_cast<const WeaponInfo*>(&worn);
        return other && other->weaponSlot == weapon->weaponSlot;
    }
    const auto *const clothes = dynamic_cast<const ClothesInfo*>(&item), *const other =
                                                                             dynamic_cast<const ClothesInfo*>(&worn);
    return clothes && other && clothes->IsInPlaceOf(*other);
}

/// How much stronger he would be with it than with what he wears in its place.
float GainOf(const ShopItemInfo& item, const std::vector<const IInfo*>& worn) {
    float gain = Max(PowerOf(item), 0);
    if (gain == 0) return 0;
    for (const IInfo* const each : worn) {
        if (AreInSamePlace(*each, item)) gain -= Max(PowerOf(dynamic_cast<const ShopItemInfo&>(*each)), 0);
    }
    return gain;
}

/// The strongest first. What has no power can't be compared, so it stays where it is.
void SortByPower(MarketFilters::Items& items) {
    std::vector<std::pair<float, const ShopItemState*>> strong;
    std::vector<size_t> places;
    for (size_t place = 0; place < items.size(); ++place) {
        const float power = PowerOf(*items[place]->Item);
        if (Near(power, NoPower)) continue;
        strong.emplace_back(power, items[place]);
        places.push_back(place);
    }
    std::ranges::stable_sort(strong, std::greater(), &decltype(strong)::value_type::first);
    for (size_t i = 0; i < places.size(); ++i) items[places[i]] = strong[i].second;
}

}  // namespace

// -- Who is kept

int MarketFilters::Count(const MarketRequest& request, MarketCategoryType category,
                         const std::vector<ShopItemState>& all) const {
    return static_cast<int>(
        std::ranges::count_if(all, [&](const ShopItemState& item) { return IsKept(item, request, category); }));
}

bool MarketFilters::IsKept(const ShopItemState& item, const MarketRequest& request, MarketCategoryType category) const {
    bool isKept = true;
    ForEachFilter(request, [&](MarketFilterType filter) {
        isKept = isKept && (WeightOf(filter) > 0 || Keeps(filter, item, request, category));
    });
    return isKept;
}

bool MarketFilters::Keeps(MarketFilterType filter, const ShopItemState& item, const MarketRequest& request,
                          MarketCategoryType category) const {
    const std::string& owner = EffectiveOwnerOf(item);
    switch (filter) {
        case MascotOwner:
            return item.Mascot && (request.SelectedMascotName.empty() || owner == request.SelectedMascotName);
        case MascotSecret:
            return mascotManager->GetMascotInfo(owner) &&
                   (!mascotManager->IsMascotSecret(owner) || owner == request.AvailableSecretMascotName);
        case MascotLevel:
            return item.IsBought || IsMascotOpen(item);
        case Category:
            return IsInCategory(item, category);
        case TierLimit:
            return IsWithinLimit(item.Tier(), request.TierLimit, request.TierLimitType);
        case SkillsAvailable:
            return IsSkillShown(item, category);
        case OnlySpecificItems:
            return std::ranges::count(request.SpecificItems, item.Item) > 0;
        case OnlyDiscountItems:
            return item.Discount.has_value();
        case OnlyForQuestItems:
            return HelpsWithQuest(*item.Item, request.TargetQuest.Get());
        default:
            throw std::logic_error(ToText(filter) + " keeps nothing out");
    }
}

bool MarketFilters::IsMascotOpen(const ShopItemState& item) const {
    const MascotInfo* const mascot = mascotManager->GetMascotInfo(EffectiveOwnerOf(item));
    return mascot && (mascot->mechanicName.empty() || mechanicsManager->GetMechanicLevel(mascot->mechanicName) > 0);
}

/// One level of each skill: the next that he can learn, or the last that he has.
bool MarketFilters::IsSkillShown(const ShopItemState& item, MarketCategoryType category) const {
    const auto* const skill = dynamic_cast<const StatSkillInfo*>(item.Item);
    if (!skill) return true;
    const auto isBought = [this](const std::string& name) { return storageManager->IsItemBought(name); };
    if (!item.IsBought) return skill->prevLevelStat.empty() || isBought(skill->prevLevelStat);
    if (skill->nextLevelStat.empty()) return true;
    return category == MarketCategoryType::Owned && !isBought(skill->nextLevelStat);
}

// -- In which order

MarketFilters::Items MarketFilters::Filter(const MarketRequest& request, const std::vector<ShopItemState>& all) {
    const MarketCategoryType category = request.SelectedCategory;
    Items items;
    for (const ShopItemState& item : all) {
        if (IsKept(item, request, category)) items.push_back(&item);
    }
    SortByWish(items);
    const Items byWish = items;  // decides wherever a sorter sees no difference
    std::map<const ShopItemState*, int> points;
    ForEachFilter(request, [&](MarketFilterType sorter) {
        if (WeightOf(sorter) == 0) return;
        if (sorter == GeneralRecommends) recommendations.Choose(request, items);
        items = byWish;
        Sort(sorter, items, category);
        const int count = static_cast<int>(items.size());
        for (int place = 0; place < count; ++place) {
            points[items[place]] += PointsFor(sorter, *items[place], category) * (count - place + 1);
        }
    });
    std::ranges::stable_sort(items, std::greater(), [&](const ShopItemState* item) { return points[item]; });
    return items;
}

/// What makes him strongest of all that he can pay comes first, then what he can save up for.
void MarketFilters::SortByWish(Items& items) const {
    const std::vector<const IInfo*> worn = slotsManager->GetAllEquippedItems({});
    const auto wishFor = [&](const ShopItemState& item) {
        const bool canPay = storageManager->GetItemCount(item.Item->currencyName) >= item.Price;
        const int kind = item.IsBought ? 3 : !item.IsUnlocked() ? 2 : canPay ? 0 : 1;
        return std::tuple(kind, kind == 0 ? -GainOf(*item.Item, worn) : 0, item.Price);
    };
    std::vector<std::pair<std::tuple<int, float, int>, const ShopItemState*>> wishes;
    for (const ShopItemState* const item : items) wishes.emplace_back(wishFor(*item), item);
    std::ranges::stable_sort(wishes, {}, &decltype(wishes)::value_type::first);
    std::ranges::transform(wishes, items.begin(), &decltype(wishes)::value_type::second);
}

void MarketFilters::Sort(MarketFilterType sorter, Items& items, MarketCategoryType category) const {
    if (sorter == PowerValue) return SortByPower(items);
    std::ranges::stable_sort(items, {}, [&](const ShopItemState* item) { return RankOf(sorter, *item, category); });
}

std::pair<int, int> MarketFilters::RankOf(MarketFilterType sorter, const ShopItemState& item,
                                          MarketCategoryType category) const {
    switch (sorter) {
        case CurrencyValue:
            return {CurrencyRankOf(item.Item->currencyName), item.Price};
        case EnoughCurrency:
            return {storageManager->GetItemCount(item.Item->currencyName) < item.Price, 0};
        case DiscountsPriority:
            return {!item.Discount, 0};
        case UnlockedPriority:
            return {!item.IsUnlocked(), 0};
        case GeneralRecommends:
            return {recommendations.RankOf(*item.Item), 0};
        case OwnedOrder:
            return {category == MarketCategoryType::Owned ? OwnedRankOf(item) : 0, 0};
        default:
            throw std::logic_error(ToText(sorter) + " doesn't sort");
    }
}

int MarketFilters::PointsFor(MarketFilterType sorter, const ShopItemState& item, MarketCategoryType category) const {
    const auto isAffected = [&] {
        switch (sorter) {
            case CurrencyValue:
            case EnoughCurrency:
            case UnlockedPriority:
                return !item.IsBought;
            case DiscountsPriority:
                return item.Discount && !item.IsBought;
            case GeneralRecommends:
                return recommendations.Has(*item.Item);
            case OwnedOrder:
                return category == MarketCategoryType::Owned && OwnedRankOf(item) != Other;
            default:
                return true;
        }
    };
    return isAffected() ? WeightOf(sorter) : 0;
}

int MarketFilters::OwnedRankOf(const ShopItemState& item) const {
    const bool isEquipped = slotsManager->IsItemEquipped(item.Item->GetName());
    if (!isEquipped && !item.IsBought) return Other;
    const auto rank = [&](FilterItemCategroies equipped, FilterItemCategroies bought) {
        return isEquipped ? equipped : bought;
    };
    if (dynamic_cast<const WeaponInfo*>(item.Item)) return rank(EquippedWeapon, BoughtWeapon);
    if (dynamic_cast<const AbilityInfo*>(item.Item)) return rank(EquippedAbility, BoughtAbility);
    if (dynamic_cast<const VehicleInfo*>(item.Item)) return rank(EquippedVehicle, BoughtVehicle);
    if (dynamic_cast<const ClothesInfo*>(item.Item)) return rank(EquippedCloth, BoughtCloth);
    return Other;
}

}  // namespace Vontra::Zan::Global::Market
