#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}
namespace Vontra::Zan::Common::Weapon {
struct RangeWeaponInfo;
struct WeaponInfo;
}  // namespace Vontra::Zan::Common::Weapon
namespace Vontra::Zan::Global::SpendCurrency {
class ICurrencySpender;
}
namespace Vontra::Zan::Mission::QuestManager {
class Quest;
}
namespace Vontra::Zan::Mission::Vehicle {
struct VehicleInfo;
}

namespace Vontra::Zan::Global::Market::ItemDetails {

/// What the player can do with one thing. Whatever costs something is done only when he can pay; otherwise the shop
/// opens, and `spender` hears when he has more.
class IItemDetailsUIController : public virtual IBean {
public:
    /// It is worn or in his hand at once; only an ability waits for a slot. Whether he has it now.
    virtual bool Buy(const Common::Items::ShopItemInfo& item, Mission::QuestManager::Quest* forQuest,
                     SpendCurrency::ICurrencySpender& spender) = 0;
    virtual void BuyAmmo(const Common::Weapon::RangeWeaponInfo& weapon, SpendCurrency::ICurrencySpender& spender) = 0;
    virtual void Upgrade(const Common::Weapon::WeaponInfo& weapon, SpendCurrency::ICurrencySpender& spender) = 0;

    virtual bool IsCanEquipVehicle(const Mission::Vehicle::VehicleInfo& vehicle,
                                   const Mission::QuestManager::Quest* forQuest) const = 0;
    /// For the quest, if that wants such a thing.
    virtual void Equip(const Common::Items::ShopItemInfo& item, Mission::QuestManager::Quest* forQuest) = 0;
    virtual void Unequip(const Common::Items::ShopItemInfo& item, Mission::QuestManager::Quest* forQuest) = 0;

    virtual bool IsCanOrder() const = 0;  ///< something can be delivered now
    virtual bool IsOnItsWay(const Mission::Vehicle::VehicleInfo& vehicle) const = 0;
    virtual void Order(const Mission::Vehicle::VehicleInfo& vehicle, SpendCurrency::ICurrencySpender& spender) = 0;
    /// For one of his charges.
    virtual void VIPOrder(const Mission::Vehicle::VehicleInfo& vehicle) = 0;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails

namespace Vontra {
using namespace Zan::Global::Market::ItemDetails;
}
