#include "market/filters/MarketRecommendations.h"

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "quests/questmanager/Quest.h"
#include "services/items/ItemInfo.h"
#include "services/stats/StatSkillInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market {

namespace {

template <class Info>
bool Is(const ShopItemState& item) {
    return dynamic_cast<const Info*>(item.Item) != nullptr;
}

/// Costs gems, and is worth more of them than the one before.
bool IsBetterGemsOffer(const ShopItemState& item, const ShopItemState* than) {
    if (item.Item->currencyName != Currencies::Gems || item.IsBought) return false;
    return !than || (!than->Discount && (item.Discount || than->Item->currencyPrice < item.Item->currencyPrice));
}

}  // namespace

int MarketRecommendations::RankOf(const ShopItemInfo& item) const {
    return static_cast<int>(std::ranges::find(recommended, &item) - recommended.begin());
}

void MarketRecommendations::Choose(const MarketRequest& request, const Items& items) {
    recommended.clear();
    if (request.SelectedCategory != MarketCategoryType::Recomended) return;
    if (request.TargetQuest) ChooseForQuest(*request.TargetQuest);
    Items allowed = items;
    std::erase_if(allowed, [](const ShopItemState* item) { return !item->IsUnlocked() && !item->IsBought; });
    request.SelectedMascotName.empty() ? ChooseOfAll(allowed) : ChooseOfMascot(allowed);
}

void MarketRecommendations::ChooseForQuest(const Quest& quest) {
    const auto add = [this](const char* name) { recommended.push_back(&databaseManager->GetInfo<ItemInfo>(name)); };
    if (quest.IsWeaponQuest()) {
        add(ItemNames::SmallMedkit);
        add(ItemNames::Armor);
    }
    if (quest.IsVehicleQuest()) add(ItemNames::RepairKit);
}

void MarketRecommendations::ChooseOfAll(const Items& items) {
    const ShopItemState *gemWeapon = nullptr, *ownWeapon = nullptr, *consumable = nullptr, *skill = nullptr,
                        *gemVehicle = nullptr;
    const auto countOf = [this](const ShopItemState& item) {
        return storageManager->GetItemCount(item.Item->GetName());
    };
    for (const ShopItemState* const item : items) {
        if (Is<StatSkillInfo>(*item)) {
            if (CanLearn(*item) && (!skill || FlipCoin())) skill = item;
        } else if (Is<WeaponInfo>(*item)) {
            if (IsBetterGemsOffer(*item, gemWeapon)) gemWeapon = item;
            if (IsBetterOwnedWeapon(*item, ownWeapon)) ownWeapon = item;
        } else if (Is<VehicleInfo>(*item)) {
            if (IsBetterGemsOffer(*item, gemVehicle)) gemVehicle = item;
        } else if (Is<ItemInfo>(*item)) {
            if (!consumable || countOf(*item) < countOf(*consumable)) consumable = item;
        }
    }
    for (const ShopItemState* const pick : {gemWeapon, ownWeapon, consumable, skill, gemVehicle}) Add(pick);
}

void MarketRecommendations::ChooseOfMascot(const Items& items) {
    const ShopItemState *consumable = nullptr, *gemOffer = nullptr, *skill = nullptr;
    for (const ShopItemState* const item : items) {
        if (Is<StatSkillInfo>(*item)) {
            if (CanLearn(*item) && (!skill || FlipCoin())) skill = item;
        } else if (Is<ItemInfo>(*item)) {
            if (!consumable || FlipCoin()) consumable = item;
        } else if (IsBetterGemsOffer(*item, gemOffer)) {
            gemOffer = item;
        }
    }
    for (const ShopItemState* const pick : {consumable, gemOffer, skill}) Add(pick);
}

void MarketRecommendations::Add(const ShopItemState* item) {
    if (item && !Has(*item->Item)) recommended.push_back(item->Item);
}

bool MarketRecommendations::CanLearn(const ShopItemState& item) const {
    return storageManager->GetItemCount(item.Item->currencyName) >= item.Item->currencyPrice;
}

/// The one in his hand can be made better, or any that he carries.
bool MarketRecommendations::IsBetterOwnedWeapon(const ShopItemState& weapon, const ShopItemState* than) {
    if (!weapon.IsBought || !slotsManager->IsItemEquipped(weapon.Item->GetName())) return false;
    if (!than) return true;
    const ShopItemInfo* const inHand = inventoryManager ? inventoryManager->GetCurrentWeaponInfo() : nullptr;
    if (inHand == weapon.Item) return true;
    return inHand != than->Item && FlipCoin();
}

bool MarketRecommendations::FlipCoin() { return random->Range(0.0f, 1.0f) > 0.5f; }

}  // namespace Vontra::Zan::Global::Market
