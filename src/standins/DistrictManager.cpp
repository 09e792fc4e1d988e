#include "core/Manager.h"
#include "world/district/IDistrictManager.h"

namespace Vontra::StandIns {

/// The player is at home everywhere.
class DistrictManager final : public Component, public virtual IDistrictManager {
    COMPONENT()

    std::string GetAreaForSector(int, Vec3) const override { return "Home"; }
};

}  // namespace Vontra::StandIns
