#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Common::Items {

KEYS(Currencies, "Currency", Money = "Currency/Money", Gems = "Currency/Gems", SkillPoints = "Currency/SkillPoints")

}  // namespace Vontra::Zan::Common::Items

namespace Vontra {
using namespace Zan::Common::Items;
}
