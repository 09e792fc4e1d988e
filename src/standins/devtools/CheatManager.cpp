#include "core/Manager.h"
#include "devtools/cheats/ICheatManager.h"

namespace Vontra::StandIns {

/// There are no cheats yet.
class CheatManager final : public Component, public virtual ICheatManager {
    COMPONENT()

    bool IsCheatActive() const override { return false; }
};

}  // namespace Vontra::StandIns
