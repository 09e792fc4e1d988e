#include "core/Manager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::StandIns {

/// The city has one sector.
class SectorManager final : public Component, public virtual ISectorManager {
    COMPONENT()

    int GetSector(Vec3) const override { return 0; }
};

}  // namespace Vontra::StandIns
