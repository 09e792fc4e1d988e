#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Mission::Area {

KEYS(AreaNames, "Areas", None = "None", Ghetto = "Ghetto", Desert = "Desert", Elite = "Elite", Home = "Home",
     Beach = "Beach")

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using namespace Zan::Mission::Area;
}
