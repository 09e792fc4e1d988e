#pragma once

#include "core/container/Bean.h"
#include "devtools/cheats/ICheatImplementation.h"

namespace Vontra::Zan::Common::Cheat {

/// Passes the cheats on, if the program was started with them; from the first location on.
class ICheatManager : public virtual IBean, public virtual ICheatImplementation {
public:
    virtual bool IsGameActive() const = 0;           ///< there is a mission
    virtual void SelectFpsDebugMode(int index) = 0;  ///< 1: frames a second, 2: the profiler, others: nothing
};

}  // namespace Vontra::Zan::Common::Cheat
