#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Market {

/// Where a new player chooses who he is.
class ICustomizationUIView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
