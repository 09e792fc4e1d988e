#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Market {

/// Which tiers the market shows, beside the one that it was asked for.
ENUM(TierLimitType, None = 0, Equal, Greater, Smaller, GreaterOrEqual, SmallerOrEqual)

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
