#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Tutorial {

/// Lies over all screens while it explains one of them.
class ITutorialView : public virtual IView {};

}  // namespace Vontra::Zan::Mission::Tutorial

namespace Vontra {
using namespace Zan::Mission::Tutorial;
}
