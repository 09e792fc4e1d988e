#include <cstdio>

#include "engine/ui/controls/Button.h"
#include "monetization/iap/PackLines.h"
#include "monetization/offers/BuyOfferCategoryItem.h"
#include "monetization/offers/FullPrice.h"
#include "monetization/offers/IBuyOfferManager.h"
#include "monetization/offers/IBuyOfferUIController.h"
#include "monetization/offers/IBuyOfferView.h"
#include "monetization/offers/OfferClock.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/Screen.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timer/UITimer.h"

namespace Vontra::Zan::Global::BuyOffer {

class BuyOfferView final : public BaseView, public virtual IBuyOfferView {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;
    Inject<IBuyOfferUIController> buyOfferUIController;
    Inject<IBuyOfferManager> buyOfferManager;

    Ref<Text> PART(offerName);
    Ref<Image> PART(offerImage);  // of a single thing
    Ref<Object> PART(packPanel);  // several are named
    Ref<Image> PART(packImage);
    Ref<Image> PART(packBackImage);
    Ref<PackLines> PART(packRewardsParent);
    Ref<Rows> PART(categoryContentParent);
    Ref<Button> PART(leave);
    Ref<Object> PART(viewButton);
    Ref<Text> PART(priceText);
    Ref<Text> PART(oldPriceText);
    Ref<Text> PART(discountText);
    Ref<Image> PART(currencyIcon);
    Ref<UITimer> PART(timer);
    Ref<Image> PART(clockFiller);

    BuyOfferViewInfo cachedInfo;
    OfferClock clock;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*buyOfferUIController; }

    /// The one whose time it is.
    void Open() override {
        if (const auto current = buyOfferManager->GetCurrentOfferInfo()) Open(*current);
    }
    void Open(const BuyOfferViewInfo& info) override {
        BaseView::Open();
        cachedInfo = info;
        offerName->SetText(localizationManager->Translate(info.TitleKey));
        ShowContents(info);
        ShowPrice(info);
        viewButton->SetActive(info.ViewTab != IAPViewTab::None);
        timer->Owner().SetActive(info.HasEnd());
        clock.SetEnd(info.EndTime);
        if (info.HasEnd()) ShowTimer(0);
        leave->TakeFocus();  // it may come unasked
    }
    void ShowContents(const BuyOfferViewInfo& info) {
        const bool isPack = info.RewardItemViewInfos.size() >= 2 || info.ViewTab == IAPViewTab::Packages;
        offerImage->Owner().SetActive(!isPack);
        packPanel->SetActive(isPack);
        (isPack ? packImage : offerImage)->SetDrawing(info.Icon);
        packBackImage->SetColor(info.Color);
        packRewardsParent->Show(info.RewardItemViewInfos);
        categoryContentParent->Show<BuyOfferCategoryItem>(
            info.RewardCategoryInfos,
            [](BuyOfferCategoryItem& item, const RewardCategoryInfo& category) { item.SetUp(category); });
    }
    void ShowPrice(const BuyOfferViewInfo& info) {
        currencyIcon->Owner().SetActive(!info.CurrencyIcon.empty());
        currencyIcon->SetDrawing(info.CurrencyIcon);
        priceText->SetText(info.Price);
        oldPriceText->Owner().SetActive(!info.OldPrice.empty());
        oldPriceText->SetText(info.OldPrice);
        char discount[32];
        std::snprintf(discount, sizeof discount, "-%g%%", PercentOf(info.Discount));
        discountText->Owner().SetActive(info.Discount > 0);
        discountText->SetText(discount);
    }

    void OnFrame() override {
        if (IsActive() && cachedInfo.HasEnd()) ShowTimer(GetTime().UnscaledDelta());
    }
    void ShowTimer(float delta) {
        const double seconds = clock.Advance(timeManager->GetServerTime(), delta);
        timer->DrawTimer(seconds);
        clockFiller->SetFillAmount(static_cast<float>(seconds / cachedInfo.MaxAvailableTime.TotalSeconds()));
    }

    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(BuyButtonClick)() {
        Close();
        buyOfferUIController->BuyButtonClicked(cachedInfo.ID);
    }
    void HANDLER(ViewButtonClick)() {
        Close();
        buyOfferUIController->ViewButtonClicked(cachedInfo.ID, cachedInfo.ViewTab);
    }
};

}  // namespace Vontra::Zan::Global::BuyOffer
