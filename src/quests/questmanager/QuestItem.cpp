#include "quests/questmanager/QuestItem.h"

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "quests/questmanager/StoryQuest.h"
#include "ui/map/QuestMapInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

constexpr const char* QuestVehicleSlot = "GarageSlot/QuestVehicle";

bool IsVehicle(const ShopItemInfo& item) { return dynamic_cast<const VehicleInfo*>(&item); }
bool IsWeapon(const ShopItemInfo& item) { return dynamic_cast<const WeaponInfo*>(&item); }

}  // namespace

void QuestItem::Equip(const ShopItemInfo& item) {
    const std::string& chosen = item.GetName();
    if (!IsVehicle(item) && !IsWeapon(item)) return;
    if (IsVehicle(item) || !slotsManager->IsItemEquipped(chosen)) slotsManager->EquipItem(chosen);
    if (IsVehicle(item)) slotsManager->EquipVehicleInSpecificSlot(chosen, QuestVehicleSlot);
    name = chosen;
}

bool QuestItem::IsEquipped(const ShopItemInfo& item) const {
    if (IsVehicle(item) || IsWeapon(item)) return item.GetName() == name;
    return slotsManager->IsItemEquipped(item.GetName());
}

bool QuestItem::FindFor(const StoryQuest& quest) {
    const auto allowed = quest.GetAllowedItemsInfos();
    const auto isAllowed = [&](const std::string& item) {
        return std::ranges::any_of(allowed, [&](const auto& each) { return each.Name == item; });
    };
    if (isAllowed(name)) return true;
    const auto category = quest.IsWeaponQuest() ? MarketCategoryType::AllWeapons : MarketCategoryType::AllVehicles;
    for (const ShopItemInfo* const item : storageManager->GetAllBoughtItemsByCategory(category)) {
        if (!isAllowed(item->GetName())) continue;
        Equip(*item);
        return true;
    }
    return false;
}

}  // namespace Vontra::Zan::Mission::QuestManager
