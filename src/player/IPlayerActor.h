#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Player {

/// What the player does: he walks, drives, swims ... Each is a class, and exactly one runs at a time.
class IPlayerActor : public virtual IBean {};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
