#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Buildings {

ENUM(BuildingType,
     Property = 0,  // pays income
     Mechanic = 1)  // opens parts of the game

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
