#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Global::Content {
class IInfo;
}
namespace Vontra::Zan::Common::Items {
struct ClothesInfo;
struct ShopItemInfo;
enum class ClothesSlot;
}  // namespace Vontra::Zan::Common::Items
namespace Vontra::Zan::Mission::Ability {
struct AbilityInfo;
}

namespace Vontra::Zan::Global::Slots {

struct SlotsEquipmentEvent : BaseEvent {};
struct SlotsEquipmentEventParametrs {
    std::string ItemName;
    bool IsEquipped = false;
};

/// What the player wears and carries. It is saved at once.
class ISlotsManager : public virtual IBean,
                      public virtual IEventController<SlotsEquipmentEvent, SlotsEquipmentEventParametrs> {
public:
    struct SlotAbility {
        const Mission::Ability::AbilityInfo* ability;
        int slot;
    };

    /// What is in its way is put away. Throws for what can't be equipped; clothes, weapons and skills also when they
    /// are already.
    virtual void EquipItem(const std::string& itemID) = 0;
    virtual void UnequipItem(const std::string& itemID) = 0;
    virtual void EquipAbilityInSlot(const std::string& abilityID, int slotIndex) = 0;
    /// Also where it doesn't belong: quests lend vehicles that way.
    virtual void EquipVehicleInSpecificSlot(const std::string& vehicleID, const std::string& vehicleSlotName) = 0;

    virtual bool IsItemEquipped(const std::string& itemID) const = 0;
    /// In the order of the catalogue. With a preview: as if he put that on.
    virtual std::vector<const Content::IInfo*> GetAllEquippedItems(const std::string& itemIdForPreview = {}) const = 0;
    virtual std::vector<const Common::Items::ClothesInfo*> GetAllEquippedClothes() const = 0;
    virtual const Common::Items::ClothesInfo* GetClothInSlot(Common::Items::ClothesSlot slot) const = 0;  ///< or null
    virtual std::vector<SlotAbility> GetAllEqippedAbilities() const = 0;
    virtual std::vector<const Common::Items::ShopItemInfo*> GetAllEquippedItemsByCategory(
        MarketCategoryType category) const = 0;
    bool IsHaveAnyEquippedItemByCategory(MarketCategoryType category) const {
        return !GetAllEquippedItemsByCategory(category).empty();
    }
    /// The newest first.
    virtual std::vector<std::string> GetEquippedVehiclesInSlot(const std::string& vehicleSlotName) const = 0;
};

}  // namespace Vontra::Zan::Global::Slots

namespace Vontra {
using namespace Zan::Global::Slots;
}
