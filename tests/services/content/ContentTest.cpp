#include <doctest/doctest.h>

#include "services/items/BuffInfo.h"
#include "services/items/CurrencyInfo.h"
#include "services/items/ItemInfo.h"
#include "tests/TestContext.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

TEST_CASE("a record says what differs from another one, or from all others of its file") {
    const FakeDatabaseManager database(R"({
        all: {type: "ItemInfo", currencyPrice: 5},
        Pill: {maxCount: 3},
        Cake: {maxCount: 9, currencyPrice: 6},
        Tart: {like: "Cake", currencyPrice: 7},
        Luck: {type: "BuffInfo", duration: 60}})");
    const auto describe = [&](const char* name) {
        const auto& item = database.GetInfo<ItemInfo>(name);
        return std::to_string(item.maxCount) + " for " + std::to_string(item.currencyPrice);
    };
    CHECK(describe("Pill") == "3 for 5");
    CHECK(describe("Cake") == "9 for 6");
    CHECK(describe("Tart") == "9 for 7");
    CHECK(database.GetInfo<BuffInfo>("Luck").currencyPrice == 5);
}

TEST_CASE("the catalogue finds content by its key, and lists it category by category") {
    TestContext test;
    const auto& database = test.Start<IDatabaseManager>();
    CHECK(database.GetInfo<ItemInfo>(ItemNames::SmallMedkit).GetRewardType() == RewardType::Item);
    CHECK(database.GetInfo<IRewardableInfo>(Currencies::Gems).GetRewardType() == RewardType::Gems);
    CHECK_THROWS_WITH(database.GetInfo<BuffInfo>("Item/SmallMedkit"),
                      "'Item/SmallMedkit' is of the type Vontra.Zan.Common.Items.ItemInfo and no "
                      "Vontra.Zan.Common.Items.BuffInfo");
    CHECK_THROWS_WITH(database.GetInfo<ItemInfo>("Item/Pill"),
                      "Datatabse not contains info with name 'Item/Pill' and type 'Vontra.Zan.Common.Items.ItemInfo'!");

    std::string categories;
    for (const IInfo* info : database.GetAllInfoByType<IInfo>()) {
        const std::string category = info->GetName().substr(0, info->GetName().find('/') + 1);
        if (!categories.ends_with(category)) categories += category;
    }
    CHECK(categories.starts_with("Buff/Clothes/Currency/Item/"));
    for (const ShopItemInfo* item : database.GetAllInfoByType<ShopItemInfo>()) {
        CHECK_FALSE(item->GetName().starts_with("Currency/"));
    }
}
