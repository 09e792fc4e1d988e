#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::IAP {

/// The pages of the shop.
ENUM(IAPViewTab, None = -1, Credits = 0, Gems = 100, Packages = 200, Lootboxes = 300)

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
