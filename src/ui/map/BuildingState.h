#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Buildings {

ENUM(BuildingState,
     NotAvailable = 0,  // its area belongs to others
     Idle = 1,
     ProcessUpgrade = 2)  // it is being built, or made larger

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
