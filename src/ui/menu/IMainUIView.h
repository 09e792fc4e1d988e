#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Menu {

/// The menu's home. What waits for the player is counted there, and in the map's menu.
class IMainUIView : public virtual IView {
public:
    /// Something in the shops is cheaper.
    virtual void ActivateSaleImage(bool state) = 0;
    /// That he can collect for his achievements.
    virtual void SetRewardsCount(int count) = 0;
    virtual void SetDiscountedItems(int count) = 0;
    virtual void SetSkillPoints(int count) = 0;
    virtual void SetDailyTaskCount(int count) = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
