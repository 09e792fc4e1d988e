#include "monetization/vip/IVIPStorage.h"
#include "monetization/vip/IVIPSubscriptionUIController.h"
#include "monetization/vip/IVIPSubscriptionView.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"
#include "services/timer/TimedButton.h"

namespace Vontra::Zan::Global::VIPSubscription {

class ChargeUIItem final : public Component {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Ref<Image> PART(icon);
    Ref<Text> PART(descriptionText);
    Ref<Text> PART(countText);

public:
    void SetUp(const VipChargeInfoForView& info) {
        const std::string count = std::to_string(info.Count);
        icon->SetDrawing(info.Icon);
        descriptionText->SetText(localizationManager->Translate(info.NameKey));
        countText->SetText(info.MaxCount > 0 ? count + "/" + std::to_string(info.MaxCount) : "x" + count);
    }
};

class VipStorageUIItem final : public Component {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Ref<Image> PART(icon);
    Ref<Text> PART(nameText);
    Ref<Text> PART(countText);

public:
    void SetUp(const ItemViewInfo& item) {
        icon->SetDrawing(item.Icon);
        nameText->SetText(localizationManager->Translate(item.TitleKey));
        countText->SetText("X" + std::to_string(item.Amount));
    }
};

/// What a subscriber can do for nothing today, and what waits for him.
class VIPSubscriptionView final : public ReturnableView, public virtual IVIPSubscriptionView {
    COMPONENT()

    Inject<IVIPSubscriptionUIController> controller;
    Inject<Storage::IStorageManager> storageManager;

    Ref<Object> PART(subscribedText);
    Ref<UITimer> PART(updateChargesTimer);
    Ref<Rows> PART(chargesHolder);
    Ref<Rows> PART(storageItemsHolder);
    Ref<Object> PART(empty);
    Ref<TimedButton> PART(getAllButton);

    bool isConnected = false;

    IUIController* GetCurrentController() override { return &*controller; }
    void Open() override {
        ReturnableView::Open();
        getAllButton->TakeFocus();
    }
    void HANDLER(GetAllButtonClick)() { controller->GetAllButtonClicked(); }

    void SetUp(const VipSubscriptionInfoForView& info) override {
        subscribedText->SetActive(info.IsSubscribed);
        isConnected = info.IsConnected;
        updateChargesTimer->InternetConnection(isConnected);
        SetChargesTimer(info.ChargesTimeLeft.TotalSeconds());
        getAllButton->SetReady(!info.StorageItems.empty());
        chargesHolder->Show<ChargeUIItem>(
            info.VipChargeInfos, [](ChargeUIItem& item, const VipChargeInfoForView& charge) { item.SetUp(charge); });
        storageItemsHolder->Show<VipStorageUIItem>(
            storageManager->GetUIRewardItems(info.StorageItems),
            [](VipStorageUIItem& item, const ItemViewInfo& reward) { item.SetUp(reward); });
        empty->SetActive(info.StorageItems.empty());
    }
    void SetChargesTimer(double seconds) override {
        updateChargesTimer->DrawTimer(seconds);
        getAllButton->DrawTimer(isConnected ? std::optional(seconds) : std::nullopt);
    }
};

}  // namespace Vontra::Zan::Global::VIPSubscription
