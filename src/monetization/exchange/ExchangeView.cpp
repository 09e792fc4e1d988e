#include <algorithm>

#include "core/numbers/AddCapped.h"
#include "core/numbers/FormatNumber.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "monetization/exchange/IExchangeView.h"
#include "services/panelmanager/Screen.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::ExchangePanel {

using Storage::IStorageManager;
using Storage::StorageChangeCountEvent;

class ExchangeView final : public BaseView, public virtual IExchangeView {
    COMPONENT()

    int FIELD(exchangeValue, 1, "money for each gem", {1, 1e6});
    int FIELD(stepValue, 1, "gems", {1, 1e6});

    Inject<IStorageManager> storageManager;

    Ref<Slider> PART(exchangeSlider);
    Ref<Button> PART(plusButton);
    Ref<Button> PART(minusButton);
    Ref<Button> PART(exchangeButton);
    Ref<Object> PART(profitContainer);
    Ref<Text> PART(exchangeGemText);
    Ref<Text> PART(exchangeMoneyText);
    Ref<Text> PART(profitGemText);
    Ref<Text> PART(profitMoneyText);
    Ref<Text> PART(currentGemText);
    Ref<Text> PART(currentMoneyText);
    Ref<Text> PART(exchangeValueText);

    int gemOutValue = 0;  // that he has chosen

    ViewType GetViewType() const override { return ViewType::PopUp; }
    void PostResolved() override {
        BaseView::PostResolved();
        storageManager->AddListener<StorageChangeCountEvent>(On<&ExchangeView::OnCountChanged>(this));
    }
    void OnCountChanged() {
        if (IsActive()) Choose(gemOutValue);
    }

    void Open() override { Open(0); }
    void Open(int gems) override {
        if (IsActive()) Close();
        BaseView::Open();
        Choose(gems);
        exchangeSlider->TakeFocus();
    }

    void Choose(int gems) {
        gemOutValue = std::clamp(gems, 0, storageManager->Gems());
        ShowControls();
        ShowNumbers();
    }
    void ShowControls() {
        const int owned = storageManager->Gems();
        exchangeSlider->SetMax(static_cast<float>(owned));
        exchangeSlider->SetSilently(static_cast<float>(gemOutValue));
        exchangeSlider->SetInteractable(owned > 0);
        plusButton->SetInteractable(gemOutValue < owned);
        minusButton->SetInteractable(gemOutValue > 0);
        exchangeButton->SetInteractable(gemOutValue > 0);
        profitContainer->SetActive(gemOutValue > 0);
    }
    void ShowNumbers() {
        const int gems = storageManager->Gems(), money = storageManager->Money();
        exchangeValueText->SetText(FormatNumber(exchangeValue));
        currentGemText->SetText(FormatNumber(gems));
        currentMoneyText->SetText(FormatNumber(money));
        exchangeGemText->SetText(FormatNumber(gemOutValue));
        exchangeMoneyText->SetText(FormatNumber(MoneyForGems()));
        profitGemText->SetText(FormatNumber(gems - gemOutValue));
        profitMoneyText->SetText(FormatNumber(AddCapped(money, MoneyForGems())));
    }
    int MoneyForGems() const { return AddCapped(0, int64_t{gemOutValue} * exchangeValue); }

    void HANDLER(SetValueChanged)(float value) {
        if (IsActive()) Choose(static_cast<int>(value));
    }
    void HANDLER(Increase)() { Choose(AddCapped(gemOutValue, stepValue)); }
    void HANDLER(Decrease)() { Choose(gemOutValue - stepValue); }
    /// Both counts reach the disk together: he never pays for nothing.
    void HANDLER(Exchange)() {
        const int gems = std::exchange(gemOutValue, 0), money = AddCapped(0, int64_t{gems} * exchangeValue);
        Close();
        storageManager->ChangeItemCount(Currencies::Gems, -gems);
        storageManager->ChangeItemCount(Currencies::Money, money, Storage::Saving::AtOnce);
    }
    void HANDLER(CloseClicked)() { Close(); }
};

}  // namespace Vontra::Zan::Global::ExchangePanel
