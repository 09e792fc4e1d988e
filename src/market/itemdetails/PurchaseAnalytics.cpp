#include "market/itemdetails/PurchaseAnalytics.h"

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "market/mascots/MascotNames.h"
#include "movement/parachute/ParachuteInfo.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

using Analytics::AnalyticsEventType;

namespace {

struct Kind {
    bool (*includes)(const ShopItemInfo& item);
    AnalyticsEventType one, all;
};

constexpr Kind Kinds[] = {
    {[](const ShopItemInfo& item) {
         return dynamic_cast<const WeaponInfo*>(&item) && !dynamic_cast<const MeleeWeaponInfo*>(&item);
     },
     AnalyticsEventType::BuyOneWeapon, AnalyticsEventType::BuyAllWeapon},
    {[](const ShopItemInfo& item) {
         return dynamic_cast<const VehicleInfo*>(&item) && item.mascotOwner == MascotNames::VehicleMascot;
     },
     AnalyticsEventType::BuyOneVehicle, AnalyticsEventType::BuyAllVehicle},
    {[](const ShopItemInfo& item) {
         return dynamic_cast<const ClothesInfo*>(&item) && !dynamic_cast<const ParachuteInfo*>(&item);
     },
     AnalyticsEventType::BuyOneClothe, AnalyticsEventType::BuyAllClothe},
};

const Kind* KindOf(const ShopItemInfo& item) {
    const bool isCommon = item.currencyName == Currencies::Money &&
                          item.mascotBeforeBuyOwner != MascotNames::SecretGrandpa &&
                          item.mascotBeforeBuyOwner != MascotNames::OnlyForIAP && !item.marketCategories.empty();
    if (!isCommon) return nullptr;
    const auto found = std::ranges::find_if(Kinds, [&](const Kind& kind) { return kind.includes(item); });
    return found == std::end(Kinds) ? nullptr : found;
}

}  // namespace

void PurchaseAnalytics::Count(const ShopItemInfo& boughtItem) {
    const Kind* const kind = KindOf(boughtItem);
    if (!kind) return;
    const std::string tier = "T" + std::to_string(boughtItem.mascotOwnerMechanicLevelRequired);
    SendOnce(kind->one, tier);
    if (IsAllSameItemsBought(boughtItem)) SendOnce(kind->all, tier);
}

bool PurchaseAnalytics::IsAllSameItemsBought(const ShopItemInfo& boughtItem) const {
    const Kind* const kind = KindOf(boughtItem);
    return std::ranges::all_of(databaseManager->GetAllInfoByType<ShopItemInfo>(), [&](const ShopItemInfo* item) {
        const bool isSame = item->mascotOwnerMechanicLevelRequired == boughtItem.mascotOwnerMechanicLevelRequired &&
                            KindOf(*item) == kind;
        return !isSame || storageManager->IsItemBought(item->GetName());
    });
}

void PurchaseAnalytics::SendOnce(AnalyticsEventType type, const std::string& tier) {
    const std::string key = "SendedEvent" + ToText(type) + tier;
    if (preferenceManager->LoadValue(key, false)) return;
    analyticsManager->SendEvent(type, tier);
    preferenceManager->SaveValue(key, true);
}

}  // namespace Vontra::Zan::Global::Market::ItemDetails
