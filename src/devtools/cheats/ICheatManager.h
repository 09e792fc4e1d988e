#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::Cheat {

class ICheatManager : public virtual IBean {
public:
    /// Screens show ways to the cheats.
    virtual bool IsCheatActive() const = 0;
};

}  // namespace Vontra::Zan::Common::Cheat

namespace Vontra {
using namespace Zan::Common::Cheat;
}
