#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Fraction {

/// Whose side someone is on.
ENUM(FractionType, Player = 0, Civilian = 1, Police = 10, Gangster = 20, Army = 30)

}  // namespace Vontra::Zan::Mission::Fraction

namespace Vontra {
using namespace Zan::Mission::Fraction;
}
