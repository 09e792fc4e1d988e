#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Market {

/// Shows things to buy, and the player himself, behind the menu's widgets.
class IMarketModelPreviewManager : public virtual IBean {
public:
    virtual void StopShow() = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
