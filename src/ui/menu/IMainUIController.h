#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::Menu {

class IMainUIController : public virtual IUIController {
public:
    /// Out of the game, if he really wants to.
    virtual void Exit() = 0;
    /// The figure behind the menu shows nothing but itself.
    virtual void OnModelShow() = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
