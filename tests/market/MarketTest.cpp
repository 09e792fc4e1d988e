#include <doctest/doctest.h>

#include <algorithm>
#include <map>

#include "engine/base/Log.h"
#include "engine/ui/graphics/Text.h"
#include "market/IMarketContents.h"
#include "market/IMarketView.h"
#include "market/MarketContentViewItem.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ClothesInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatSkillInfo.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"

using namespace Vontra;
using Zan::Global::Storage::IStorageManager;

namespace {

/// A player for whom all sellers have all that there is.
struct Market : Game {
    IStorageManager& storage = Get<IStorageManager>();
    IMarketContents& contents = Get<IMarketContents>();

    Market() {
        auto& buildings = Get<IBuildingManager>();
        for (const char* each : {"StartPlayerHome", "GhettoGarage", "EliteGarage", "SecretWeaponShop", "MilitaryBase",
                                 "BeachClothesStore", "ElitShopDress", "DesertLab", "BeachGym"}) {
            buildings.SetBuildingLevel(std::string("Mechanic/") + each, 1);
        }
        buildings.SetBuildingLevel("Mechanic/DesertTrainingStation", 2);
    }
    std::vector<const ShopItemInfo*> Sold() {
        auto items = Get<IDatabaseManager>().GetAllInfoByType<ShopItemInfo>();
        std::erase_if(items, [](const ShopItemInfo* item) { return item->marketCategories.empty(); });
        return items;
    }
    std::vector<const ShopItemInfo*> Shown(const MarketRequest& request) {
        contents.Refresh();
        return contents.GetItems(request);
    }
};

/// The keys of the cards that show.
std::vector<std::string> Cards(IMarketView& view) {
    std::vector<std::string> names;
    ForEachComponent<MarketContentViewItem>(view.GetGameObject(), Inactive::Skipped,
                                            [&](auto& card) { names.push_back(card.GetCurrentInfoName()); });
    return names;
}

struct Patient : Tracked, ICurrencySpender {
    void MoreCurrencyReceived() override {}
};

}  // namespace

TEST_CASE_FIXTURE(Market, "everything in the market can be looked at, in every language") {
    LogCapture log;
    auto& view = Get<IItemDetailsView>();
    auto& localization = Get<ILocalizationManager>();
    for (const LanguageType language : localization.GetAvaibleLanguages()) {
        localization.ChangeLanguage(language);
        for (const ShopItemInfo* const item : Sold()) {
            INFO(item->GetName());
            view.Open({item}, 0);
            Run(0.04f);
            std::string cutOff;
            ForEachComponent<Text>(view.GetGameObject(), Inactive::Skipped, [&](Text& text) {
                if (!text.Fits()) cutOff += text.Owner().Path() + ": " + text.GetText() + "\n";
            });
            CHECK(cutOff == "");
            CHECK(FindComponent<Text>(*view.GetGameObject().Find("Head/NameText"))->GetText() != "");
            CHECK(FindComponent<Text>(*view.GetGameObject().Find("Mascot/MascotCommentText"))->GetText() != "");
        }
    }
    CHECK(log.Take() == std::vector<std::string>());
}

TEST_CASE_FIXTURE(Market, "the market opens with what others ask for, and forgets it when it closes") {
    auto& view = Get<IMarketView>();
    auto& discounts = Get<IMarketDiscountsManager>();
    const auto& database = Get<IDatabaseManager>();
    const auto info = [&](const char* name) { return &database.GetInfo<ShopItemInfo>(name); };
    view.OpenWithSpecificItems({info("Weapon/Rifle/Rifle1"), info("Clothes/Hat/1")});
    CHECK(Cards(view).size() == 2);
    view.Close();

    discounts.AddSpecificDiscount("Weapon/Rifle/Rifle7", 90, 1000);
    view.OpenOnlyForDiscount();
    CHECK_FALSE(view.IsActive());
    view.Open();
    const std::vector<std::string> cheaper = Cards(view);
    CHECK(std::ranges::count(cheaper, "Weapon/Rifle/Rifle7") == 1);
    for (const std::string& name : cheaper) CHECK(discounts.IsHaveDiscount(*info(name.c_str())));
    view.Close();
    view.Open();
    CHECK(Cards(view).size() == 100);

    view.OpenWithSpecificFilters({MarketFilterType::TierLimit, MarketFilterType::OnlyDiscountItems}, false);
    CHECK(Cards(view).size() == cheaper.size());
    view.OpenForSecretMascot("Mascot/SecretGrandpa");
    CHECK(Cards(view).size() == 3);
    CHECK_THROWS(Get<IItemDetailsView>().Open("Weapon/Rifle/Rifle70"));
    CHECK(Cards(view).size() == 3);
    view.OpenForPreviewMascotUpgrade("Mascot/Armory", 2);
    for (const std::string& name : Cards(view)) CHECK(info(name.c_str())->mascotOwnerMechanicLevelRequired == 2);
}

TEST_CASE_FIXTURE(Market, "whoever buys everything has paid the sum of all prices, and owns it") {
    auto& controller = Get<IItemDetailsUIController>();
    Patient player;
    std::vector<const ShopItemInfo*> items = Sold();
    std::erase_if(items, [&](const ShopItemInfo* item) { return storage.IsItemBought(item->GetName()); });
    std::map<std::string, int> prices;
    for (const ShopItemInfo* const item : items) prices[item->currencyName] += item->currencyPrice;
    for (const auto& [currency, sum] : prices) storage.SetItemCount(currency, sum);
    for (const ShopItemInfo* const item : items) {
        INFO(item->GetName());
        CHECK(controller.Buy(*item, nullptr, player));
        CHECK(storage.IsItemBought(item->GetName()));
    }
    for (const auto& [currency, sum] : prices) CHECK(storage.GetItemCount(currency) == 0);

    const ShopItemInfo& another = Get<IDatabaseManager>().GetInfo<ShopItemInfo>("Item/Armor");
    const int count = storage.GetItemCount("Item/Armor");
    CHECK_FALSE(controller.Buy(another, nullptr, player));
    CHECK(storage.GetItemCount("Item/Armor") == count);
}

TEST_CASE_FIXTURE(Market, "clothes promise the strength that he has in them, whatever he takes off for them") {
    auto& stats = Get<IStatsManager>();
    for (const ClothesInfo* const clothes : Get<IDatabaseManager>().GetAllInfoByType<ClothesInfo>()) {
        INFO(clothes->GetName());
        const float promised = stats.GetStatModifiers(StatTypes::PlayerPower, clothes->GetName());
        auto& slots = Get<ISlotsManager>();
        if (!slots.IsItemEquipped(clothes->GetName())) slots.EquipItem(clothes->GetName());
        CHECK(stats.GetStatModifiers(StatTypes::PlayerPower) == doctest::Approx(promised));
    }
}

TEST_CASE_FIXTURE(Market, "the market shows each skill once, what fits the request, and first what he can pay for") {
    storage.SetItemCount(Currencies::Money, 3000);
    using enum MarketCategoryType;
    for (const ShopItemInfo* const item : Shown({.SelectedCategory = GymSkills})) {
        CHECK(dynamic_cast<const Zan::Common::Stats::StatSkillInfo&>(*item).prevLevelStat == "");
    }
    const auto weapons = Shown({.SelectedCategory = AllWeapons});
    REQUIRE(weapons.size() > 20);
    for (int i = 0; i < 4; ++i) CHECK(weapons[i]->currencyPrice <= 3000);

    // A gun that is no stronger than his own comes after one for another pocket.
    const auto placeOf = [&](const char* name) {
        const auto shown = Shown({.SelectedCategory = AllWeapons});
        return std::ranges::find(shown, name, &ShopItemInfo::GetName) - shown.begin();
    };
    storage.SetItemCount(Currencies::Money, 20000);
    CHECK(placeOf("Weapon/Pistol/Pistol3") < placeOf("Weapon/Shotgun/Shotgun1"));
    storage.GiveReward({"Weapon/Pistol/Pistol7", 50});
    CHECK(placeOf("Weapon/Pistol/Pistol3") > placeOf("Weapon/Shotgun/Shotgun1"));

    for (const ShopItemInfo* const item :
         Shown({.SelectedCategory = AllWeapons, .TierLimit = 3, .TierLimitType = TierLimitType::GreaterOrEqual})) {
        CHECK(item->mascotOwnerMechanicLevelRequired >= 3);
    }
    for (const ShopItemInfo* const item : Shown({.SelectedMascotName = "Mascot/Lab"})) {
        CHECK(item->mascotOwner == "Mascot/Lab");
    }
    for (const ShopItemInfo* const item : Shown({.SelectedCategory = Owned})) {
        CHECK(storage.IsItemBought(item->GetName()));
    }
    for (const MarketCategoryInfo& tab : contents.GetCategories({.SelectedMascotName = "Mascot/Armory"})) {
        CHECK(Shown({.SelectedMascotName = "Mascot/Armory", .SelectedCategory = tab.Type}).size() > 0);
    }
    // Grandpa Tick sells only to who has found him, and Olga what he has sold.
    const auto sells = [&](const char* who, const MarketRequest& request) {
        const auto items = Shown(request);
        return std::ranges::any_of(items, [&](const auto* item) { return item->mascotBeforeBuyOwner == who; });
    };
    const char* const tick = "Mascot/SecretGrandpa";
    CHECK_FALSE(sells(tick, {.SelectedMascotName = "Mascot/Armory"}));
    CHECK(sells(tick, {.SelectedMascotName = tick, .AvailableSecretMascotName = tick}));
}
