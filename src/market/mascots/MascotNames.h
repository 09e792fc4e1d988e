#pragma once

#include "core/Names.h"
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::Mascots {

KEYS(MascotNames, "Mascots", VehicleMascot = "Mascot/Vehicle", SecretGrandpa = "Mascot/SecretGrandpa",
     OnlyForIAP = "Mascot/OnlyForIAP")

}  // namespace Vontra::Zan::Global::Mascots

namespace Vontra {
using namespace Zan::Global::Mascots;
}
