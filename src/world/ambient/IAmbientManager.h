#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Ambient {

/// Plays what is to be heard all the time where the player is.
class IAmbientManager : public virtual IBean {};

}  // namespace Vontra::Zan::Mission::Ambient

namespace Vontra {
using namespace Zan::Mission::Ambient;
}
