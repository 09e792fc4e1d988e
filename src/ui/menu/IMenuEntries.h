#pragma once

#include "core/container/Bean.h"
#include "ui/menu/MenuButtonType.h"

namespace Vontra::Zan::Global::Menu {

/// What the menu counts beside its entries.
enum class MenuCounter { Rewards, DiscountedItems, SkillPoints, DailyTasks };

/// The ways to all other screens. The main menu has such a list, and so has the map.
class IMenuEntries : public virtual IBean {
public:
    /// As they are shown: some have nothing behind them yet.
    virtual void Refresh() = 0;
    virtual void ToggleButton(MenuButtonType type, bool state) = 0;
    virtual void SetCount(MenuCounter counter, int count) = 0;
    virtual void ActivateSaleImage(bool state) = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
