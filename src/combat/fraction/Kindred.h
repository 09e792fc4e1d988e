#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Fraction {

/// Whose a vehicle is.
ENUM(Kindred, None = 1, Police = 10, Gangster = 20, Army = 30)

}  // namespace Vontra::Zan::Mission::Fraction

namespace Vontra {
using namespace Zan::Mission::Fraction;
}
