#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Stash {

/// Lets the scenery of a location exist near the player only.
class IStashManager : public virtual IBean {};

}  // namespace Vontra::Zan::Mission::Stash

namespace Vontra {
using namespace Zan::Mission::Stash;
}
