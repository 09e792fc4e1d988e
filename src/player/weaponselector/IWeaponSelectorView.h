#pragma once

#include "player/inventory/IInventoryManager.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::WeaponSelector {

/// How one place of the wheel looks.
struct WeaponSelectorViewInfo {
    bool HaveWeapon = false;
    Inventory::EquippedWeaponStuff WeaponStuff;
    bool IsSelected = false;                ///< it is in his hand
    bool HaveAnotherWeaponForSlot = false;  ///< he can exchange it here
};

/// The choice of a weapon, while the game waits.
class IWeaponSelectorView : public virtual IView {
public:
    virtual int GetSelectorItemsCount() const = 0;
    /// Spreads the first ones over the whole wheel.
    virtual void ShowItems(int count) = 0;
    virtual void RepaintSelectorItem(int index, const WeaponSelectorViewInfo& viewInfo, bool canChange) = 0;
};

}  // namespace Vontra::Zan::Mission::WeaponSelector

namespace Vontra {
using namespace Zan::Mission::WeaponSelector;
}
