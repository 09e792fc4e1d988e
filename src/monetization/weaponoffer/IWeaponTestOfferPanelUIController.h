#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::QuestManager {
struct WeaponOfferContainer;
}

namespace Vontra::Zan::Global::UIOfferPanel {

class IWeaponTestOfferPanelUIController : public virtual IUIController {
public:
    virtual void SetUp(const Mission::QuestManager::WeaponOfferContainer& weaponOffer) = 0;
    /// Who can't pay gets to the shop.
    virtual void BuyButtonClick() = 0;
    virtual void AddCurrencyClick() = 0;
    /// Asks him once more.
    virtual void ExitButtonClick() = 0;
};

}  // namespace Vontra::Zan::Global::UIOfferPanel

namespace Vontra {
using namespace Zan::Global::UIOfferPanel;
}
