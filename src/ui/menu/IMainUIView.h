#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Menu {

/// The menu's home.
class IMainUIView : public virtual IView {
public:
    /// That he can collect for his achievements.
    virtual void SetRewardsCount(int count) = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
