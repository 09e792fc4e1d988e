#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::Buildings {

KEYS(BuildngNames, "BuildingName", HomeVanBurger = "Property/HomeVanBurger")

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
