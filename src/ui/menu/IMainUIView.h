#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Menu {

/// The menu's home.
class IMainUIView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
