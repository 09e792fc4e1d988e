#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::WeaponSelector {

class IWeaponSelectorUIController : public virtual IUIController {
public:
    virtual void WeaponClick(int index) = 0;
    /// Another one that he owns for the same place.
    virtual void WeaponChangeClick(bool toNext) = 0;
    virtual void ShopButtonClick() = 0;
};

}  // namespace Vontra::Zan::Mission::WeaponSelector

namespace Vontra {
using namespace Zan::Mission::WeaponSelector;
}
