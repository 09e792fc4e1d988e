#pragma once

#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// The parts of the city that come and go.
ENUM(SubLocationType, Beach = 0, Casino = 1, Desert = 2, Docks = 3, Elite = 4, Ghetto = 5)

}  // namespace Vontra::Zan::Mission::LocationLimiter

namespace Vontra {
using Zan::Mission::LocationLimiter::SubLocationType;
}
