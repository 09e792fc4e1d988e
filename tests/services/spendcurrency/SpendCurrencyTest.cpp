#include "services/analytics/IAnalyticsManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "tests/monetization/FakeIAPView.h"
#include "tests/services/storage/StorageFixture.h"

namespace {

/// The shop for real money, and a screen that sells something, write down what they are told.
struct Screens : FakeIAPView, IAnalyticsManager, ICurrencySpender {
    void MoreCurrencyReceived() override { news += "try again, "; }
    void SendEvent(AnalyticsEventType type, const std::string&) override { news += ToText(type) + ", "; }
    void SendEventParams(AnalyticsEventType type, const std::string&, const Value::Map& parameters) override {
        news += ToText(type) + " " + Value(parameters).Write() + ", ";
    }
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}
};

}  // namespace

TEST_CASE_FIXTURE(StorageFixture,
                  "who can't pay is sent to the shop, and may try once more when he comes back with more") {
    Screens screens;
    IStorageManager& storage = Start(screens);
    auto& spending = test->Start<ISpendCurrencyManager>();
    const auto pay = [&](const char* currency, int amount, SpendCurrencyPurposeType purpose) {
        return spending.TryToSpendCurrency({&screens, currency, amount, "Gun", purpose});
    };
    using enum SpendCurrencyPurposeType;

    CHECK(pay(Currencies::Money, 30, Item));
    CHECK(storage.Money() == 70);
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(screens.Take() == "");  // that one is paid

    CHECK_FALSE(pay(Currencies::Money, 100, Item));
    CHECK(screens.Take() == "Credits 30, ");
    CHECK(storage.Money() == 70);
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(screens.Take() == R"(try again, IAPForBuyItem {"ObjectName":"Gun"}, )");
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(screens.Take() == "");

    CHECK_FALSE(pay(Currencies::Gems, 5, Timer));
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Gems);
    CHECK(screens.Take() == "Gems 5, try again, IAPForTimerSkip, ");
    CHECK_FALSE(pay(Currencies::Gems, 5, Other));
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Gems);
    CHECK(screens.Take() == "Gems 5, try again, ");
    CHECK_FALSE(pay(Currencies::Money, 100, Item));
    CHECK(pay(Currencies::Money, 70, Item));
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(screens.Take() == "Credits 30, ");
}

TEST_CASE_FIXTURE(StorageFixture, "who pays gems for the money that he lacks gets what he wanted it for") {
    Screens screens;
    IStorageManager& storage = Start(screens);
    auto& spending = test->Start<ISpendCurrencyManager>();
    CHECK_FALSE(spending.TryToSpendCurrency({&screens, Currencies::Money, 150, "Gun"}));
    CHECK_FALSE(spending.TryToSpendCurrency({nullptr, Currencies::Gems, 20, "pack"}));  // he looks for a cheaper one
    storage.ChangeItemCount(Currencies::Gems, 5);
    CHECK(spending.TryToSpendCurrency({nullptr, Currencies::Gems, 5, "pack"}));
    spending.ActionAfterReceivingMoreCurrencyByIAP(Currencies::Money);
    CHECK(screens.Take() == "Credits 50, Gems 20, try again, ");
}
