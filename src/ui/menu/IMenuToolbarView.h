#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Menu {

/// The strip at the head of every menu screen. A screen that is not reached from another one hides its ways back.
class IMenuToolbarView : public virtual IView {
public:
    virtual void SetGoToMenuButtonStatus(bool status) = 0;
    virtual void ToggleBackButtonStatus(bool status) = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
