#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Player {

/// A mode in which he stands on something or holds on to it, so that nobody can take him elsewhere.
class IHoldingActor {
public:
    virtual ~IHoldingActor() = default;
    /// He is on foot at once.
    virtual void LetGo() = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
