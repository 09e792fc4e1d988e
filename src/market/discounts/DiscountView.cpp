#include "core/numbers/FormatNumber.h"
#include "engine/math/Scalar.h"
#include "engine/ui/controls/Button.h"
#include "market/discounts/DiscountOfferDataContainer.h"
#include "market/discounts/IDiscountView.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/Screen.h"
#include "services/timer/UITimer.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Global::Market {

/// Something costs less for a while. The game waits until he has decided.
class DiscountView final : public BaseView, public virtual IDiscountView, public ITimeScaleChanger {
    COMPONENT()

    Inject<IItemDetailsView> itemDetailsView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICanvasManager> canvasManager;

    Ref<Text> PART(itemName);
    Ref<Image> PART(itemcon);
    Ref<Text> PART(discountPercent);
    Ref<Text> PART(oldPrice);
    Ref<Text> PART(newPrice);
    Ref<UITimer> PART(timer);
    Ref<Button> PART(leave);

    float discountTime = 0;  // s
    std::string currentItemName;

    ViewType GetViewType() const override { return ViewType::PopUp; }

    void Open() override {
        BaseView::Open();
        timeScaleManager->Pause(*this);
        leave->TakeFocus();  // it comes unasked
    }
    void OpenExample() override {
        Open({"Weapon/Pistol/Pistol1", "Kestrel 9", "weapons/pistol1", "icons/cash", 3600, 35, 1500, 975});
    }
    void Open(const DiscountOfferDataContainer& container) override {
        Open();
        itemName->SetText(container.ItemTitle);
        itemcon->SetDrawing(container.ItemIcon);
        discountPercent->SetText("-" + std::to_string(RoundToInt(container.DiscountPercent)) + "%");
        oldPrice->SetText(FormatPrice(container.OldPrice));
        newPrice->SetText(FormatPrice(container.NewPrice));
        newPrice->SetIcon(container.CurrencyIcon);
        discountTime = container.DiscountTime;
        currentItemName = container.ItemName;
        timer->DrawTimer(discountTime);
    }
    void Close() override {
        if (IsActive()) timeScaleManager->Resume(*this);
        BaseView::Close();
    }
    void OnFrame() override {
        if (!IsActive()) return;
        discountTime -= GetTime().UnscaledDelta();
        if (discountTime > 0) timer->DrawTimer(discountTime);
    }

    void HANDLER(CloseClicked)() { Close(); }
    void HANDLER(GoToShopClicked)() {
        Close();
        canvasManager->OpenGlobalView(GlobalView::Shop);
        itemDetailsView->Open(currentItemName);
    }
};

}  // namespace Vontra::Zan::Global::Market
