#include <algorithm>

#include "core/ScriptCommands.h"
#include "devtools/career/Supplies.h"
#include "engine/base/Log.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/items/IShopItems.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/IMechanicsManager.h"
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

/// Lets scripts spend the player's money as he would: `shopping` buys what he needs for the next job, divides what he
/// has earned since between weapons, cars, clothes and buildings, and buys the dearest better thing that each share
/// pays for. `shopping Rifles 1` spends it on nothing but the first one of that tier, and `shopping bullets` fills
/// empty guns.
class ShoppingCommand final : public ScriptCommands, public ICurrencySpender {
    COMPONENT()

    Inject<IBuildingActions> buildingActions;
    Inject<IBuildingManager> buildingManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IItemDetailsUIController> itemDetailsUIController;
    Inject<IShopItems> shopItems;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<Map::IMapManager> mapManager;
    Inject<IMechanicsManager> mechanicsManager;
    Supplies supplies;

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
            if (words.TakeIf("bullets")) return supplies.BuyBullets(*this);
            supplies.Buy(*this);
            if (words.Any()) {
                const std::string category = words.Text();
                return BuyFirst(category, static_cast<int>(words.Number()));
            }
            Divide();
            for (Purse& purse : purses) {
                while (const ShopItemInfo* const item = Choose(purse)) Buy(*item, purse);
            }
            while (Build()) {
            }
            ImproveWeapons();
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

    /// The cheapest one of that tier or a higher one; if its seller has none yet, he raises that shop first.
    void BuyFirst(const std::string& category, int tier) {
        const EnumNames::Member* const type = NamesOf(MarketCategoryType{}).Find(category);
        if (!type) throw ScriptError("there are no " + category);
        const auto wanted = static_cast<MarketCategoryType>(type->value);
        if (storageManager->IsHaveAnyBoughtItemByCategory(wanted, tier)) return;
        const ShopItemInfo* cheapest = nullptr;
        for (const ShopItemInfo* const each : databaseManager->GetAllInfoByType<ShopItemInfo>()) {
            const bool isWanted = each->IsBelongsToCategory(wanted) && each->currencyName == Currencies::Money &&
                                  each->mascotOwnerMechanicLevelRequired >= tier;
            if (isWanted && (!cheapest || each->currencyPrice < cheapest->currencyPrice)) cheapest = each;
        }
        if (!cheapest) throw ScriptError("nobody sells " + category + " of tier " + std::to_string(tier));
        Purse all{wanted, 10, Money()};
        const ShopItemState state = shopItems->GetState(*cheapest);
        if (state.IsUnlocked() && state.Price <= Money()) {
            Buy(*cheapest, all);
        } else if (!state.IsUnlocked() && state.Mascot) {
            forBuildings = Money();
            Build(mechanicsManager->GetBuildingForUpgradeMechanicToLevel(state.Mascot->mechanicName,
                                                                         state.MascotLevel + 1));
        }
        for (Purse& each : purses) each.Money = 0;
        forBuildings = Money();
    }

    /// From a part of what he saves for the next one.
    void ImproveWeapons() {
        constexpr int Part = 3;
        Purse& weapons = purses[0];
        int left = weapons.Money / Part;
        for (int before = Money(); supplies.Improve(left, *this); before = Money()) {
            left -= before - Money();
            weapons.Money -= before - Money();
        }
    }

    const ShopItemInfo* Choose(const Purse& purse) const {
        const ShopItemInfo* best = nullptr;
        for (const ShopItemInfo* const each : databaseManager->GetAllInfoByType<ShopItemInfo>()) {
            if (!each->IsBelongsToCategory(purse.For) || each->currencyName != Currencies::Money) continue;
            if (each->IsBelongsToCategory(MarketCategoryType::MeleeWeapons)) continue;  // he shoots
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

    /// The cheapest level that he can pay; of that building, if one is named.
    bool Build(const std::string& wanted = {}) {
        int chosen = -1, price = forBuildings;
        std::string name;
        for (const BuildingInfo* const each : databaseManager->GetAllInfoByType<BuildingInfo>()) {
            if (!wanted.empty() && each->GetName() != wanted) continue;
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
