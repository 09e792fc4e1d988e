#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "market/garages/GarageInfo.h"
#include "market/garages/IGarageManager.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/itemdetails/PurchaseAnalytics.h"
#include "market/items/IShopItems.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "movement/ability/AbilityInfo.h"
#include "player/slots/ISlotsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/achievements/IAchievementManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/items/ClothesInfo.h"
#include "services/items/ItemInfo.h"
#include "services/items/ItemViewInfo.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/Reward.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class ItemDetailsUIController final : public Component, public virtual IItemDetailsUIController {
    COMPONENT()

    Inject<IAchievementManager> achievementManager;
    Inject<IFactManager> factManager;
    Inject<IGarageManager> garageManager;
    Inject<IRewardCutsceneView> rewardCutsceneView;
    Inject<IShopItems> shopItems;
    Inject<ISlotsManager> slotsManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IWeaponModsManager> weaponModsManager;
    PurchaseAnalytics purchaseAnalytics;
    InjectMission<IQuestManager> questManager;
    InjectMission<IVehicleDeliveryManager> vehicleDeliveryManager;

    // -- Paying

    bool TryToSpendCurrency(const ShopItemInfo& item, const std::string& currency, int amount,
                            ICurrencySpender& spender,
                            SpendCurrencyPurposeType purpose = SpendCurrencyPurposeType::Other) {
        return spendCurrencyManager->TryToSpendCurrency({&spender, currency, amount, item.GetName(), purpose});
    }

    bool Buy(const ShopItemInfo& item, Quest* forQuest, ICurrencySpender& spender) override {
        const auto purpose = item.IsBelongsToCategory(MarketCategoryType::AllConsumables)
                                 ? SpendCurrencyPurposeType::Consumables
                                 : SpendCurrencyPurposeType::Item;
        if (!TryToSpendCurrency(item, item.currencyName, shopItems->GetState(item).Price, spender, purpose))
            return false;
        storageManager->GiveReward({item.GetName()}, Equipping::ByHimself);
        ShowRewardCutsceneIfNeed(item);
        if (IsEquippedAtOnce(item, forQuest)) Equip(item, forQuest);
        CountForAchievements(item);
        factManager->SendEvent(ItemBought{&item, 1});
        purchaseAnalytics.Count(item);
        return true;
    }
    void ShowRewardCutsceneIfNeed(const ShopItemInfo& item) {
        if (dynamic_cast<const ItemInfo*>(&item)) return;
        const ItemViewInfo view = storageManager->GetUIRewardItem({.RewardName = item.GetName(), .Count = 1});
        if (view.NeedRewardCutscene) rewardCutsceneView->Open(view, {});
    }
    bool IsEquippedAtOnce(const ShopItemInfo& item, const Quest* forQuest) const {
        if (!item.IsCanEquip() || dynamic_cast<const AbilityInfo*>(&item)) return false;
        const auto* const vehicle = dynamic_cast<const VehicleInfo*>(&item);
        return !vehicle || IsCanEquipVehicle(*vehicle, forQuest);
    }
    void CountForAchievements(const ShopItemInfo& item) {
        const auto count = [this](AchievementType type) { achievementManager->SendEvent(type, 1); };
        if (dynamic_cast<const AbilityInfo*>(&item)) count(AchievementType::BuyAbilities);
        if (dynamic_cast<const ItemInfo*>(&item)) count(AchievementType::BuyConsumables);
        if (dynamic_cast<const VehicleInfo*>(&item)) count(AchievementType::BuyVehicles);
        if (dynamic_cast<const WeaponInfo*>(&item)) count(AchievementType::BuyWeapon);
        if (const auto* const clothes = dynamic_cast<const ClothesInfo*>(&item)) {
            count(AchievementType::BuyClothes);
            const auto& upgrades = clothes->statsUpgrade;
            const bool letsHimFly = !upgrades.empty() && upgrades.front().statName == StatTypes::AbilityFly;
            if (letsHimFly) count(AchievementType::BuyAbilities);
        }
    }

    void BuyAmmo(const RangeWeaponInfo& weapon, ICurrencySpender& spender) override {
        if (!TryToSpendCurrency(weapon, weapon.ammoCurrencyType, weapon.ammoPrice, spender)) return;
        const int clip = weapon.cartridgeClipSize;
        storageManager->ChangeItemCount(weapon.GetName(), clip);
        achievementManager->SendEvent(AchievementType::BuyAmmo, 1);
        factManager->SendEvent(ItemBought{&weapon, clip});
    }
    void Upgrade(const WeaponInfo& weapon, ICurrencySpender& spender) override {
        const int next = weaponModsManager->GetWeaponLevel(weapon.GetName()) + 1;
        if (next >= static_cast<int>(weapon.WeaponLevels().size())) return;
        const std::string& currency = weapon.WeaponLevels()[next].currencyName;
        if (!TryToSpendCurrency(weapon, currency, weapon.PriceOfLevel(next), spender)) return;
        weaponModsManager->UpgradeWeapon(weapon.GetName());
    }

    // -- Wearing

    bool IsCanEquipVehicle(const VehicleInfo& vehicle, const Quest* forQuest) const override {
        return garageManager->GetMaxVehiclesCountForGarage(forQuest ? GarageName::QuestVehicle : vehicle.garageSlot) >
               0;
    }
    void Equip(const ShopItemInfo& item, Quest* forQuest) override {
        if (!IsWantedForQuest(item, forQuest)) return slotsManager->EquipItem(item.GetName());
        if (questManager) questManager->EquipItemForQuest(item);
    }
    void Unequip(const ShopItemInfo& item, Quest* forQuest) override {
        if (!IsWantedForQuest(item, forQuest)) slotsManager->UnequipItem(item.GetName());
    }

    // -- Delivery

    bool IsCanOrder() const override { return vehicleDeliveryManager && vehicleDeliveryManager->IsCanOderVehicle(); }
    bool IsOnItsWay(const VehicleInfo& vehicle) const override {
        return vehicleDeliveryManager && vehicleDeliveryManager->IsOnItsWay(vehicle);
    }
    void Order(const VehicleInfo& vehicle, ICurrencySpender& spender) override {
        if (!IsCanOrder()) return;
        if (!TryToSpendCurrency(vehicle, vehicle.orderCurrencyName, vehicle.orderCurrencyPrice, spender)) return;
        vehicleDeliveryManager->OrderVehicle(vehicle);
    }
    void VIPOrder(const VehicleInfo& vehicle) override {
        if (!IsCanOrder() || !vipSubscriptionManager->TryToUseCharge(VipChargeType::TransportDelivery)) return;
        vehicleDeliveryManager->OrderVehicle(vehicle);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
