#pragma once

#include <algorithm>

#include "engine/base/Tracked.h"
#include "player/slots/ISlotsManager.h"
#include "services/items/ClothesInfo.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra {

/// A wardrobe without slots: everything fits.
class FakeSlotsManager : public Tracked, public virtual ISlotsManager {
public:
    std::vector<std::string> equipped;
    std::vector<const IInfo*> worn;  ///< what tests say that these are

    void Wear(std::vector<const IInfo*> items) {
        worn = std::move(items);
        RaiseEvent<SlotsEquipmentEvent>({});
    }

    void EquipItem(const std::string& itemID) override { equipped.push_back(itemID); }
    void UnequipItem(const std::string& itemID) override { std::erase(equipped, itemID); }
    void EquipAbilityInSlot(const std::string& abilityID, int) override { EquipItem(abilityID); }
    void EquipVehicleInSpecificSlot(const std::string& vehicleID, const std::string&) override { EquipItem(vehicleID); }
    bool IsItemEquipped(const std::string& itemID) const override {
        return std::find(equipped.begin(), equipped.end(), itemID) != equipped.end();
    }
    std::vector<const IInfo*> GetAllEquippedItems(const std::string&) const override { return worn; }
    std::vector<const ClothesInfo*> GetAllEquippedClothes() const override { return {}; }
    const ClothesInfo* GetClothInSlot(ClothesSlot) const override { return nullptr; }
    std::vector<SlotAbility> GetAllEqippedAbilities() const override { return {}; }
    std::vector<const ShopItemInfo*> GetAllEquippedItemsByCategory(MarketCategoryType category) const override;
    std::vector<std::string> GetEquippedVehiclesInSlot(const std::string&) const override { return {}; }
};

inline std::vector<const ShopItemInfo*> FakeSlotsManager::GetAllEquippedItemsByCategory(
    MarketCategoryType category) const {
    std::vector<const ShopItemInfo*> found;
    for (const IInfo* item : worn) {
        const auto* const shopItem = dynamic_cast<const ShopItemInfo*>(item);
        if (!shopItem) continue;
        const auto& categories = shopItem->marketCategories;
        if (std::find(categories.begin(), categories.end(), category) != categories.end()) found.push_back(shopItem);
    }
    return found;
}

}  // namespace Vontra
