#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Vehicle {

ENUM(DoorState, OPEN = 0, CLOSE = 1, OPENPROCESS = 2, CLOSEPROCESS = 3)

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
