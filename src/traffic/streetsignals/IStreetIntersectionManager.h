#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::StreetSignals {

/// Changes the traffic lights near the player.
class IStreetIntersectionManager : public virtual IBean {};

}  // namespace Vontra::Zan::Mission::StreetSignals

namespace Vontra {
using namespace Zan::Mission::StreetSignals;
}
