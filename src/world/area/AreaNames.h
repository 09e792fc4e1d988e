#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Mission::Area {

KEYS(AreaNames, "Areas", None = "None", Ghetto = "Ghetto", Home = "Home", Desert = "Desert", Elite = "Elite",
     Beach = "Beach")

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using namespace Zan::Mission::Area;
}
