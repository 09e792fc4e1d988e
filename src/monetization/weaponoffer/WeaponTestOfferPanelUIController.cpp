#include <optional>

#include "core/Manager.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelUIController.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelView.h"
#include "monetization/weaponoffer/WeaponPrice.h"
#include "services/content/IDatabaseManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/storage/IStorageManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Global::UIOfferPanel {

class WeaponTestOfferPanelUIController final : public BaseUIController,
                                               public virtual IWeaponTestOfferPanelUIController,
                                               public ITimeScaleChanger {
    COMPONENT()

    static constexpr const char* KeyStringAttentionMessage = "WeaponTestOfferPanel/Warning";

    Inject<IWeaponTestOfferPanelView> weaponTestOfferPanelView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IYesNoView> yesNoView;
    Inject<IDatabaseManager> database;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IIAPView> iapView;

    const WeaponInfo* offeredWeapon = nullptr;  // none: no offer is set up
    int discountedPrice = 0;
    bool isPaused = false;

    void SetUp(const WeaponOfferContainer& weaponOffer) override {
        offeredWeapon = &database->GetInfo<WeaponInfo>(weaponOffer.itemName);
        discountedPrice = WeaponPrice(*offeredWeapon, weaponOffer).reduced;
    }
    void OnOpen() override {
        BaseUIController::OnOpen();
        if (!offeredWeapon || storageManager->GetItemCount(offeredWeapon->GetName()) > 0) {
            return weaponTestOfferPanelView->Close();
        }
        isPaused = true;
        timeScaleManager->Pause(*this);
        weaponTestOfferPanelView->SetOfferSprite(offeredWeapon->GetIcon());
        ShowWhetherHeIsShort();
    }
    void OnClose() override {
        BaseUIController::OnClose();
        if (std::exchange(isPaused, false)) timeScaleManager->Resume(*this);
        offeredWeapon = nullptr;
    }
    /// He may come from the shop.
    void OnFocus() override {
        if (offeredWeapon) ShowWhetherHeIsShort();
    }
    void ShowWhetherHeIsShort() { weaponTestOfferPanelView->ActivateAddCurrencyButton(IsShort()); }
    bool IsShort() const { return storageManager->GetItemCount(offeredWeapon->currencyName) < discountedPrice; }

    void BuyButtonClick() override {
        if (!offeredWeapon) return;
        if (IsShort()) return AddCurrencyClick();
        storageManager->ChangeItemCount(offeredWeapon->currencyName, -discountedPrice);
        storageManager->GiveReward({offeredWeapon->GetName()});
        weaponTestOfferPanelView->Close();
    }
    void AddCurrencyClick() override {
        const bool isForGems = offeredWeapon && offeredWeapon->currencyName == Currencies::Gems;
        iapView->Open(isForGems ? IAPViewTab::Gems : IAPViewTab::Credits, CloseAfterBuying::No);
    }
    void ExitButtonClick() override {
        YesNoViewConfig question;
        question.MessageKey = KeyStringAttentionMessage;
        question.FirstButtonConfig.ButtonTextKey = "BUY";
        question.FirstButtonConfig.IsHighlight = true;
        question.FirstButtonConfig.ClickAction = [this] { BuyButtonClick(); };
        question.SecondButtonConfig.ButtonTextKey = "NO";
        question.SecondButtonConfig.IsFirstChoice = true;  // he has just said so
        question.SecondButtonConfig.ClickAction = [this] { weaponTestOfferPanelView->Close(); };
        yesNoView->OpenWithSpecificConfig(std::move(question));
    }
};

}  // namespace Vontra::Zan::Global::UIOfferPanel
