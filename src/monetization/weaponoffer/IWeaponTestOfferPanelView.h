#pragma once

#include <string>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::QuestManager {
struct WeaponOfferContainer;
}

namespace Vontra::Zan::Global::UIWeaponTestOfferPanel {

/// A weapon that he has tried, for less than it costs in the shop.
class IWeaponTestOfferPanelView : public virtual IView {
public:
    virtual void Open(const Mission::QuestManager::WeaponOfferContainer& weaponOffer) = 0;

    // For its controller
    virtual void SetOfferSprite(const std::string& sprite) = 0;
    virtual void ActivateAddCurrencyButton(bool status) = 0;
};

}  // namespace Vontra::Zan::Global::UIWeaponTestOfferPanel

namespace Vontra {
using namespace Zan::Global::UIWeaponTestOfferPanel;
}
