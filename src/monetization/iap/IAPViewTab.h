#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "services/preferences/SavedAs.h"

namespace Vontra::Zan::Global::IAP {

/// The pages of the shop.
ENUM(IAPViewTab, None = -1, Credits = 0, Gems = 100, Packages = 200, Lootboxes = 300)
SAVED_AS(IAPViewTab, "Vontra.Zan.Global.IAP.IAPViewTab")

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
