#include <algorithm>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/items/IShopItems.h"
#include "progression/buildings/BuildingInfo.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/map/BuildingMapInfo.h"
#include "world/map/IMapManager.h"
#include "world/map/IMapMarkOwner.h"

namespace Vontra::Zan::Mission::Career {

using Global::Buildings::BuildingInfo;

/// Lets scripts spend the player's money as he would: `shopping` divides what he has earned since between weapons,
/// cars, clothes and buildings, and buys the dearest better thing that each share pays for. `shopping Rifles` buys one
/// of those from all that he has, if he has none.
class ShoppingCommand final : public ScriptCommands, public ICurrencySpender {
    COMPONENT()

    Inject<IBuildingActions> buildingActions;
    Inject<IBuildingManager> buildingManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IItemDetailsUIController> itemDetailsUIController;
    Inject<IShopItems> shopItems;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<Map::IMapManager> mapManager;

    struct Purse {
        MarketCategoryType For;
        int Share;  ///< of 10
        int Money = 0;
    };
    Purse purses[3]{
        {MarketCategoryType::AllWeapons, 3}, {MarketCategoryType::AllVehicles, 2}, {MarketCategoryType::AllClothes, 2}};
    int forBuildings = 0;

    void PostResolved() override {
        Add("shopping", [this](ScriptWords& words) {
            if (words.Any()) BuyFirst(words.Text());
            BuyMedkits();
            Divide();
            for (Purse& purse : purses) {
                while (const ShopItemInfo* const item = Choose(purse)) Buy(*item, purse);
            }
            while (Build()) {
            }
        });
    }
    void MoreCurrencyReceived() override {}

    int Money() const { return storageManager->GetItemCount(Currencies::Money); }
    void Divide() {
        int fresh = Money() - forBuildings;
        for (const Purse& each : purses) fresh -= each.Money;
        int left = fresh;
        for (Purse& each : purses) {
            each.Money += fresh * each.Share / 10;
            left -= fresh * each.Share / 10;
        }
        forBuildings += left;
    }

    void BuyFirst(const std::string& category) {
        const EnumNames::Member* const type = NamesOf(MarketCategoryType{}).Find(category);
        if (!type) throw ScriptError("there are no " + category);
        Purse all{MarketCategoryType{type->value}, 10, Money()};
        if (!storageManager->GetAllBoughtItemsByCategory(all.For).empty()) return;
        const ShopItemInfo* const item = Choose(all);
        if (!item) return LogWarning("career: he can't pay for any of the " + category);
        Buy(*item, all);
        for (Purse& each : purses) each.Money = 0;
        forBuildings = Money();
    }

    void BuyMedkits() {
        const auto& medkit = databaseManager->GetInfo<ShopItemInfo>("Item/SmallMedkit");
        constexpr int wanted = 2, much = 4;
        while (storageManager->GetItemCount(medkit.GetName()) < wanted && Money() > medkit.currencyPrice * much) {
            if (!itemDetailsUIController->Buy(medkit, nullptr, *this)) return;
            forBuildings -= medkit.currencyPrice;
        }
    }

    const ShopItemInfo* Choose(const Purse& purse) const {
        const ShopItemInfo* best = nullptr;
        for (const ShopItemInfo* const each : databaseManager->GetAllInfoByType<ShopItemInfo>()) {
            if (!each->IsBelongsToCategory(purse.For) || each->currencyName != Currencies::Money) continue;
            const ShopItemState state = shopItems->GetState(*each);
            const bool canHave = state.IsUnlocked() && !state.IsBought && state.Price > 0 && state.Price <= purse.Money;
            if (canHave && each->currencyPrice > DearestOf(*each) &&
                (!best || each->currencyPrice > best->currencyPrice))
                best = each;
        }
        return best;
    }
    /// That he has of its kind.
    int DearestOf(const ShopItemInfo& item) const {
        int dearest = 0;
        for (const ShopItemInfo* const each : storageManager->GetAllBoughtItemsByCategory(item.GetMarketCategory()))
            dearest = std::max(dearest, each->currencyPrice);
        return dearest;
    }
    void Buy(const ShopItemInfo& item, Purse& purse) {
        const int before = Money();
        itemDetailsUIController->Buy(item, nullptr, *this);
        purse.Money -= before - Money();
        LogInfo("career buys " + item.GetName() + " for " + std::to_string(before - Money()));
        if (Money() == before) purse.Money = 0;
    }

    /// The cheapest level that he can pay.
    bool Build() {
        int chosen = -1, price = forBuildings;
        std::string name;
        for (const BuildingInfo* const each : databaseManager->GetAllInfoByType<BuildingInfo>()) {
            const int id = buildingManager->GetBuildingID(each->GetName());
            IMapMarkOwner* const owner = mapManager->FindMarkOwner(id);
            const auto card = owner ? owner->GetMapInfo(id) : nullptr;
            const auto* const info = dynamic_cast<const IBuildingMapInfo*>(card.get());
            if (!info || !info->CanUpgrade || info->UpgradePrice > price || info->UpgradePrice <= 0) continue;
            chosen = id;
            price = info->UpgradePrice;
            name = each->GetName();
        }
        if (chosen == -1) return false;
        const int before = Money();
        buildingActions->StartUpgradeBuilding(chosen);
        forBuildings -= before - Money();
        LogInfo("career builds " + name + " for " + std::to_string(before - Money()));
        return Money() < before;
    }
};

}  // namespace Vontra::Zan::Mission::Career
