#include <set>

#include "engine/math/Random.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "market/mascots/IMascotManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/storage/IStorageManager.h"
#include "tests/ManagerTest.h"
#include "tests/market/FakeMechanicsManager.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"
#include "tests/services/storage/FakeStorageManager.h"

using namespace Vontra;
using Zan::Global::Storage::StorageItemBoughtEvent;

namespace {

struct ServerClock final : FakeClock {
    ServerClock() : FakeClock(std::nullopt) {}
    void Sync(DateTime time) {
        now = time;
        RaiseEvent<ServerTimeSyncEvent>({time});
    }
};

struct Belongings final : Tracked, FakeStorageManager {
    std::set<std::string> bought;
    void Get(const std::string& item) {
        bought.insert(item);
        RaiseEvent<StorageItemBoughtEvent>({item, 0, 1});
    }
    bool IsItemBought(const std::string& item) const override { return bought.contains(item); }
};

/// Monday the 7th has hats for three days, Tuesday one gun or the other.
struct Sales {
    FakeDatabaseManager database{R"({
        Olga: {type: "MascotInfo", mechanicName: "Guns", marketPreviewItemNamePerLevel: ["Home"]},
        Colt: {type: "WeaponInfo", mascotOwner: "Olga", currencyPrice: 25, marketCategories: ["Pistols"]},
        Uzi: {like: "Colt", marketCategories: ["SMG"]},
        Cap: {type: "ClothesInfo", mascotOwner: "Olga", currencyPrice: 999, marketCategories: ["Hats"]},
        Monday: {type: "MarketDiscountsInfo", discountCollections: [{lengthInDays: 3, categoryDiscounts: [{CategoryType: "Hats", DiscountPercent: 15}]}]},
        Tuesday: {type: "MarketDiscountsInfo", discountCollections: [
            {itemDiscounts: [{ItemName: "Colt", DiscountPercent: 10}]}, {itemDiscounts: [{ItemName: "Uzi", DiscountPercent: 10}]}]}})"};
    FakePreferenceManager preferences;
    FakeMechanicsManager mechanics;
    ServerClock clock;
    Belongings belongings;
    Random random;

    /// A new run of the game.
    struct Run {
        TestContext test;
        IMarketDiscountsManager& discounts;
        explicit Run(Sales& sales)
            : test(sales.database, sales.preferences, sales.mechanics, sales.clock, sales.belongings, sales.random),
              discounts((test.Start<IMascotManager>(), test.Start<IMarketDiscountsManager>())) {}
    };
    int PriceOf(Run& run, const char* item) {
        return run.discounts.GetPriceWithDiscount(database.GetInfo<ShopItemInfo>(item));
    }
};

}  // namespace

TEST_CASE_FIXTURE(Sales, "the best discount of an item counts, until its time is over or it is his") {
    Run run(*this);
    auto& discounts = run.discounts;
    auto counts = Hear<MarketDiscountsCountChanged>(discounts);
    discounts.AddSpecificDiscount("Colt", 10, 100);
    discounts.AddSpecificDiscount("Colt", 50, 10);
    discounts.AddSpecificDiscount("Nothing", 50, 10);
    CHECK(discounts.GetUniqueDiscountsCount() == 1);
    CHECK(PriceOf(run, "Colt") == 12);  // half to even
    CHECK(discounts.IsHaveDiscount(database.GetInfo<ShopItemInfo>("Colt"))->durationTime == 10);

    clock.local = clock.local + TimeSpan::FromSeconds(11);
    run.test.Run(4);
    CHECK(PriceOf(run, "Colt") == 22);
    discounts.RemoveSpecificDiscount("Colt", 10);
    CHECK(PriceOf(run, "Colt") == 25);
    discounts.AddSpecificDiscount("Colt", 100, 100);
    CHECK(PriceOf(run, "Colt") == 0);
    belongings.Get("Colt");
    CHECK(PriceOf(run, "Colt") == 25);
    CHECK(discounts.GetUniqueDiscountsCount() == 0);
    CHECK(counts.all.size() == 4);
}

TEST_CASE_FIXTURE(Sales, "each day has its discounts, also after a restart") {
    {
        Run run(*this);
        clock.Sync(DateTime(2030, 1, 7, 18));
        CHECK(PriceOf(run, "Cap") == 849);
        clock.now = {};  // without a connection nobody loses time
        run.test.Run(3);
        CHECK(PriceOf(run, "Cap") == 849);
    }
    std::string cheap;
    {
        Run run(*this);
        clock.Sync(DateTime(2030, 1, 8, 6));
        CHECK(PriceOf(run, "Cap") == 849);  // Monday's last for three days
        CHECK(run.discounts.GetUniqueDiscountsCount() == 2);
        cheap = PriceOf(run, "Colt") < 25 ? "Colt" : "Uzi";
    }
    for (int restart = 0; restart < 5; ++restart) {
        Run run(*this);
        clock.Sync(DateTime(2030, 1, 8, 23));
        CHECK(PriceOf(run, cheap.c_str()) == 22);
        CHECK(run.discounts.IsHaveDiscount(database.GetInfo<ShopItemInfo>(cheap))->durationTime == 3600);
        clock.Sync(DateTime(2030, 1, 9, 1));  // there is nothing for a Wednesday
        run.test.Run(4);
        CHECK(PriceOf(run, cheap.c_str()) == 25);
        preferences.SaveValue("MarketDiscountLastPikedDate", DateTime(2030, 1, 8).Packed());
        preferences.SaveValue("MasketDiscountLastPikedCollectionIndex", cheap == "Uzi" ? 1 : 0);
        clock.now = {};
    }
    preferences.SaveValue("MasketDiscountLastPikedCollectionIndex", 7);  // that collection has gone since
    Run run(*this);
    clock.Sync(DateTime(2030, 1, 8, 23));
    CHECK(run.discounts.GetUniqueDiscountsCount() == 1);
}
