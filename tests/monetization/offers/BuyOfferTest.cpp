#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/offers/FullPrice.h"
#include "monetization/offers/IBuyOfferManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "tests/ManagerTest.h"
#include "tests/monetization/FakeIAPView.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/storage/FakeStorageManager.h"

using namespace Vontra;

namespace {

/// Sells A to D, and gems for gems. A, B and C take turns of a day each; D has its date, and so has one that nobody
/// sells.
struct Shop : FakeIAPView, FakeTimeManager, IIAPManager, FakeStorageManager {
    std::vector<SingleIAP> packs{{.Id = "A"}, {.Id = "B"}, {.Id = "C"}, {.Id = "D"}, {.Id = "Boxes"}};
    std::vector<ManagedIAPInfo> sold;
    std::string gone;  // that can't be had now

    Shop() : FakeTimeManager(std::nullopt) {
        packs[0].Reward = {0, {{"Currency/Money", 5}, {"Currency/Money", 7}}};
        packs[4].UseGemPrice = true;
        packs[4].GemPrice = 57;
        for (const SingleIAP& pack : packs) sold.push_back({&pack, "1.35 TEST", "TEST", "1.35"});
    }

    std::vector<const ManagedIAPInfo*> GetInAppsOfType(IAPViewTab) const override { return {}; }
    std::vector<const ManagedIAPInfo*> GetDiscountedIAPsByType(IAPViewTab, int) const override { return {}; }
    const ManagedIAPInfo* GetManagedIAPByID(const std::string& id) const override {
        const auto pack = std::ranges::find(sold, id, &ManagedIAPInfo::Id);
        return pack == sold.end() || id == gone ? nullptr : &*pack;
    }
    const ManagedIAPInfo* GetRandomManagedIAP() override { return &sold[3]; }
    const ManagedIAPInfo* HaveItemInPacks(const std::string&) const override { return nullptr; }
    std::vector<const SubscriptionIAPInfo*> GetSubscriptionIapInfos() const override { return {}; }
    const ManagedIAPInfo* GetLimitedOfferIAP() override { return nullptr; }
    void Buy(const std::string&, Action<void(const IAPResultEventParametrs&)>, IAPBuyingType) override {}

    ItemViewInfo GetUIRewardItem(const Reward& reward) const override {
        return {.Amount = reward.Count, .ItemRewardType = RewardType::Money};
    }
    std::string GetIconByRewardType(RewardType) const override { return "gem"; }
};

struct Offers {
    FakeDatabaseManager database{R"({
        Ghost: {type: "SpecialOfferInfo", iapID: "Ghost", startTime: "2030-06-01", durationInHours: 9999},
        D: {type: "SpecialOfferInfo", iapID: "D", startTime: "2030-06-05 12:00", durationInHours: 6},
        A: {type: "SpecialOfferInfo", iapID: "A"}, B: {type: "SpecialOfferInfo", iapID: "B"},
        ManagerConfigInfo: {type: "BuyOfferManagerConfigInfo",
            offerSequence: ["Boxes", "A", "B", "Ghost"], cycledOfferSequence: ["A", "B", "C"], cyclePeriodInHours: 24,
            cycleStartTime: "2030-06-01", discounts: [{OffetName: "A", Discount: 0.25}, {OffetName: "Boxes", Discount: 0.05}]}})"};
    Shop shop;
    TestContext test{database, shop};
    IBuyOfferManager& manager = test.Start<IBuyOfferManager>();

    std::string At(const char* time) {
        shop.now = DateTime::Parse(time);
        const auto offer = manager.GetCurrentOfferInfo();
        return offer ? offer->ID + " until " + offer->EndTime.Format("dd HH") : "none";
    }
    std::string NextPopUp() {
        const auto offer = manager.GetCurrentOfferInfoForPopUp();
        return offer ? offer->ID : "none";
    }
};

}  // namespace

TEST_CASE_FIXTURE(Offers, "packs take turns, unless one has its date") {
    const struct {
        const char *time, *offer;
    } cases[] = {
        {"2030-06-01 00:59", "none"},  // not before the first full hour
        {"2030-06-01 01:00", "A until 02 00"},
        {"2030-06-02 00:00:01", "B until 03 00"},
        {"2030-06-03 05:00", "none"},  // C's turn, but it has no offer
        {"2030-06-04 23:59:59", "A until 05 00"},
        {"2030-06-05 12:00", "B until 06 00"},  // a date has begun only after its beginning
        {"2030-06-05 12:00:01", "D until 05 18"},
        {"2030-06-05 18:00", "B until 06 00"},
    };
    for (const auto& each : cases) {
        CAPTURE(each.time);
        CHECK(At(each.time) == each.offer);
    }
    shop.gone = "D";
    CHECK(At("2030-06-05 13:00") == "B until 06 00");
    shop.now.reset();
    CHECK_FALSE(manager.GetCurrentOfferInfo());
    CHECK(NextPopUp() == "none");
}

TEST_CASE_FIXTURE(Offers, "each pack comes up once, if it can be had then, and afterwards any") {
    shop.now = DateTime(2030, 6, 2, 12);
    CHECK(NextPopUp() == "Boxes");
    CHECK(NextPopUp() == "B");  // it isn't A's turn
    CHECK(NextPopUp() == "D");
    CHECK(NextPopUp() == "D");
}

TEST_CASE_FIXTURE(Offers, "he sees what it holds and what it cost before") {
    shop.now = DateTime(2030, 6, 1, 12);
    const auto money = *manager.GetCurrentOfferInfo();
    CHECK(money.OldPrice == "1.8 TEST");
    CHECK(money.RewardItemViewInfos.size() == 2);
    REQUIRE(money.RewardCategoryInfos.size() == 1);
    CHECK(money.RewardCategoryInfos[0].Count == 12);

    shop.sold[0].Price = "TEST 1.35";
    CHECK(manager.GetCurrentOfferInfo()->OldPrice == "TEST 1.8");

    const auto gems = *manager.GetCurrentOfferInfoForPopUp();
    CHECK(gems.OldPrice == "60");
    CHECK(gems.CurrencyIcon == "gem");
    CHECK_FALSE(gems.HasEnd());
}

TEST_CASE("old prices are exact") {
    const struct {
        const char* price;
        float discount;
        const char* full;
    } cases[] = {
        {"3.99", 0.25f, "5.32"}, {"1.80", 0.25f, "2.4"}, {"3", 0.25f, "4"},         {"0.99", 0.67f, "3"},
        {"1.00", 0.3f, "1.43"},  {"0.67", 0.33f, "1"},   {"1.01", 0.2f, "1.26"},  // 1.2625
        {"4.01", 0.5f, "8.02"},  {"8.99", 0.1f, "9.99"}, {"0.05", 0.2f, "0.06"},  // 0.0625
        {"19,99", 0.1f, ""},     {"", 0.1f, ""},         {"99999999999", 0.1f, ""}, {"1.001", 0.1f, ""},
    };
    for (const auto& each : cases) {
        CAPTURE(each.price);
        CHECK(FullPrice(each.price, each.discount) == each.full);
    }
    CHECK(PercentOf(0.27f) == 27);
    CHECK(PercentOf(0.53f) == 53);
    CHECK(PercentOf(0.125f) == 12.5);
}
