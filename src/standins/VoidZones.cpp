#include "core/Manager.h"
#include "world/voidzone/IVoidZoneManager.h"

namespace Vontra::StandIns {

/// Nothing stays on the ground and hurts.
class VoidZones final : public Component, public virtual IVoidZoneManager {
    COMPONENT()

    void CreateRoundVoidZone(VoidZoneType, int, Vec3, float) override {}
};

}  // namespace Vontra::StandIns
