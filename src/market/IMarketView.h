#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Market {

class IMarketView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
