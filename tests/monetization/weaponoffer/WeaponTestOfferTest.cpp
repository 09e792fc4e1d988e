#include "monetization/weaponoffer/IWeaponTestOfferPanelUIController.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelView.h"
#include "monetization/weaponoffer/WeaponPrice.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/yesno/IYesNoView.h"
#include "tests/ManagerTest.h"
#include "tests/monetization/FakeIAPView.h"
#include "tests/services/storage/StorageFixture.h"

namespace {

/// Opens and closes as the real one does.
struct Panel : FakeView<IWeaponTestOfferPanelView>, ITimeScaleManager {
    IWeaponTestOfferPanelUIController* controller = nullptr;
    bool isShort = false;
    int pauses = 0;

    void Open(const WeaponOfferContainer& offer) override {
        controller->SetUp(offer);
        isOpened = true;
        controller->OnOpen();
    }
    void Close() override {
        isOpened = false;
        controller->OnClose();
    }
    void SetOfferSprite(const std::string&) override {}
    void ActivateAddCurrencyButton(bool status) override { isShort = status; }

    void Pause(ITimeScaleChanger&) override { ++pauses; }
    void ReduceTimeScale(ITimeScaleChanger&) override {}
    void Resume(ITimeScaleChanger&) override { --pauses; }
    bool IsPause() const override { return pauses > 0; }
};

struct WeaponOffer : StorageFixture {
    Panel panel;
    FakeIAPView shop;
    IStorageManager& storage = Start(panel, shop);
    IWeaponTestOfferPanelUIController& controller = test->Start<IWeaponTestOfferPanelUIController>();

    WeaponOffer() { panel.controller = &controller; }
};

}  // namespace

TEST_CASE("a weapon's price is cut in whole units, whether its quest says percent or a share") {
    const struct {
        int price;
        float discount;
        int reduced, percent;
    } cases[] = {{999, 0.5f, 499, 50}, {999, 50, 499, 50}, {1500, 30, 1050, 30}, {7900, 0.3f, 5530, 30},
                 {1000, 0, 1000, 0},   {1000, 1, 990, 1},  {100, 53, 47, 53},    {1000, 100, 0, 100}};
    for (const auto& each : cases) {
        WeaponInfo weapon;
        weapon.currencyPrice = each.price;
        const WeaponPrice price(weapon, {"Gun", each.discount});
        CAPTURE(each.discount);
        CHECK(price.reduced == each.reduced);
        CHECK(price.Percent() == each.percent);
    }
}

TEST_CASE_FIXTURE(WeaponOffer, "he pays once, and isn't offered what he has") {
    storage.SetItemCount("Currency/Money", 60);
    panel.Open({"Gun", 50});
    CHECK(panel.isShort);
    controller.BuyButtonClick();
    CHECK(shop.Take() == "Credits, ");
    CHECK(storage.Money() == 60);
    CHECK(storage.GetItemCount("Gun") == 0);

    storage.SetItemCount("Currency/Money", 75);
    controller.OnFocus();
    CHECK_FALSE(panel.isShort);
    controller.BuyButtonClick();
    CHECK(storage.Money() == 0);
    CHECK(storage.GetItemCount("Gun") == 1);
    CHECK_FALSE(panel.isOpened);
    controller.BuyButtonClick();
    panel.Open({"Gun", 50});
    CHECK_FALSE(panel.isOpened);
    CHECK(panel.pauses == 0);
}
