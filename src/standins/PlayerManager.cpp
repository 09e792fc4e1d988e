#include "core/Manager.h"
#include "player/IPlayerManager.h"

namespace Vontra::StandIns {

/// There is no player yet: his place is the middle of the city.
class PlayerManager final : public Component, public virtual IPlayerManager {
    COMPONENT()

    Vec3 GetPlayerPosition() const override { return {}; }
};

}  // namespace Vontra::StandIns
