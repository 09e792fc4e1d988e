#include <stdexcept>

#include "engine/ui/controls/Button.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelUIController.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelView.h"
#include "monetization/weaponoffer/WeaponPrice.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/CurrencyInfo.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Global::UIWeaponTestOfferPanel {

class WeaponTestOfferPanelView final : public BaseView, public virtual IWeaponTestOfferPanelView {
    COMPONENT()

    Inject<IWeaponTestOfferPanelUIController> controller;
    Inject<IDatabaseManager> databaseManager;

    Ref<Image> PART(iapImage);
    Ref<Text> PART(oldPriceText);
    Ref<Text> PART(newPriceText);
    Ref<Text> PART(discountText);
    Ref<Object> PART(addCurrencyButton);
    Ref<Button> PART(leaveButton);

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }

    void Open() override { throw std::logic_error("Use method with WeaponOfferContainer parameter."); }
    void OpenExample() override { Open({"Weapon/Rifle/Rifle2", 30}); }
    void Open(const WeaponOfferContainer& weaponOffer) override {
        controller->SetUp(weaponOffer);
        BaseView::Open();
        if (!IsActive()) return;  // he has it
        const auto& weapon = databaseManager->GetInfo<WeaponInfo>(weaponOffer.itemName);
        const WeaponPrice price(weapon, weaponOffer);
        oldPriceText->SetText(std::to_string(price.full));
        newPriceText->SetText(std::to_string(price.reduced));
        newPriceText->SetIcon(databaseManager->GetInfo<CurrencyInfo>(weapon.currencyName).icon);
        discountText->SetText("-" + std::to_string(price.Percent()) + "%");
        leaveButton->TakeFocus();  // it comes unasked
    }

    void SetOfferSprite(const std::string& sprite) override { iapImage->SetDrawing(sprite); }
    void ActivateAddCurrencyButton(bool status) override { addCurrencyButton->SetActive(status); }

    void HANDLER(BuyButtonClick)() { controller->BuyButtonClick(); }
    void HANDLER(ExitButtonClick)() { controller->ExitButtonClick(); }
    void HANDLER(AddCurrencyClick)() { controller->AddCurrencyClick(); }
};

}  // namespace Vontra::Zan::Global::UIWeaponTestOfferPanel
