#include "devtools/career/Supplies.h"

#include "services/items/ItemInfo.h"
#include "services/stats/StatSkillInfo.h"

namespace Vontra::Zan::Mission::Career {

void Supplies::Buy(ICurrencySpender& buyer) const {
    for (const RangeWeaponInfo* const gun : Guns()) Load(*gun, buyer);
    Fill(ItemNames::SmallMedkit, buyer);
    Fill(ItemNames::Armor, buyer);
    Fill(ItemNames::RepairKit, buyer);
    while (Learn(buyer)) {
    }
}

void Supplies::BuyBullets(ICurrencySpender& buyer) const {
    for (const RangeWeaponInfo* const gun : Guns()) {
        if (storageManager->GetItemCount(gun->GetName()) == 0) Load(*gun, buyer);
    }
}

std::vector<const RangeWeaponInfo*> Supplies::Guns() const {
    std::vector<const RangeWeaponInfo*> guns;
    for (const ShopItemInfo* const each : slotsManager->GetAllEquippedItemsByCategory(MarketCategoryType::AllWeapons)) {
        if (const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(each)) guns.push_back(gun);
    }
    return guns;
}

void Supplies::Load(const RangeWeaponInfo& gun, ICurrencySpender& buyer) const {
    constexpr int Much = 5;  // of his money
    while (storageManager->GetItemCount(gun.GetName()) + gun.cartridgeClipSize <= shopItems->GetMaxAmmo(gun) &&
           storageManager->Money() > gun.ammoPrice * Much)
        itemDetailsUIController->BuyAmmo(gun, buyer);
}

void Supplies::Fill(const char* item, ICurrencySpender& buyer) const {
    constexpr int Much = 4;  // of his money
    const auto& kit = databaseManager->GetInfo<ItemInfo>(item);
    while (storageManager->GetItemCount(item) < shopItems->GetMaxCount(kit) &&
           storageManager->Money() > kit.currencyPrice * Much) {
        if (!itemDetailsUIController->Buy(kit, nullptr, buyer)) return;
    }
}

/// What keeps him alive and lets him hit, the cheapest first.
bool Supplies::Learn(ICurrencySpender& buyer) const {
    const StatSkillInfo* best = nullptr;
    for (const StatSkillInfo* const each : databaseManager->GetAllInfoByType<StatSkillInfo>()) {
        const bool helpsInFights = each->IsBelongsToCategory(MarketCategoryType::ArmorySkills) ||
                                   each->IsBelongsToCategory(MarketCategoryType::GymSkills);
        if (!helpsInFights || !each->prevLevelStat.empty()) continue;
        const StatSkillInfo& next = shopItems->GetMaxAvailableStatSkill(*each);
        const ShopItemState state = shopItems->GetState(next);
        const bool canLearn = !state.IsBought && state.IsUnlocked() && state.Price <= storageManager->SkillPoints();
        if (canLearn && (!best || state.Price < best->currencyPrice)) best = &next;
    }
    return best && itemDetailsUIController->Buy(*best, nullptr, buyer);
}

bool Supplies::Improve(int money, ICurrencySpender& buyer) const {
    const WeaponInfo* best = nullptr;
    for (const RangeWeaponInfo* const gun : Guns()) {
        const int next = weaponModsManager->GetWeaponLevel(gun->GetName()) + 1;
        if (next >= static_cast<int>(gun->WeaponLevels().size()) || gun->PriceOfLevel(next) > money) continue;
        money = gun->PriceOfLevel(next);
        best = gun;
    }
    if (!best) return false;
    itemDetailsUIController->Upgrade(*best, buyer);
    return true;
}

}  // namespace Vontra::Zan::Mission::Career
