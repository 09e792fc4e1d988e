#include "core/Manager.h"
#include "world/camp/ICampManager.h"

namespace Vontra::StandIns {

/// No gang has a camp yet.
class Camps final : public Component, public virtual ICampManager {
    COMPONENT()

    bool IsPlayerFightInCamp() const override { return false; }
};

}  // namespace Vontra::StandIns
