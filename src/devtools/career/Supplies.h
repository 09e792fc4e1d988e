#pragma once

#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/container/Inject.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/items/IShopItems.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Career {

/// What someone sees to before each job: bullets for the guns that he carries, kits, armour, and skills for his points.
class Supplies {
public:
    void Buy(ICurrencySpender& buyer) const;
    /// For guns that have none left.
    void BuyBullets(ICurrencySpender& buyer) const;
    /// The cheapest next level among the weapons that he carries, if he can spend so much. Whether he got one.
    bool Improve(int money, ICurrencySpender& buyer) const;

private:
    std::vector<const RangeWeaponInfo*> Guns() const;
    void Load(const RangeWeaponInfo& gun, ICurrencySpender& buyer) const;
    void Fill(const char* item, ICurrencySpender& buyer) const;
    bool Learn(ICurrencySpender& buyer) const;

    Inject<IItemDetailsUIController> itemDetailsUIController;
    Inject<IDatabaseManager> databaseManager;
    Inject<IShopItems> shopItems;
    Inject<ISlotsManager> slotsManager;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<IWeaponModsManager> weaponModsManager;
};

}  // namespace Vontra::Zan::Mission::Career
