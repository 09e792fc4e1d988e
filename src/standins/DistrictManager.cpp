#include "core/Manager.h"
#include "traffic/cars/CarForSpawn.h"
#include "world/district/IDistrictManager.h"

namespace Vontra::StandIns {

/// The player is at home everywhere, among usual people and cars.
class DistrictManager final : public Component, public virtual IDistrictManager {
    COMPONENT()

    const CarForSpawn usualCar;

    std::string GetAreaForSector(int, Vec3) const override { return "Home"; }
    std::string GetPedestrianForSector(int) override { return "NPC/DefaultNPC"; }
    const CarForSpawn& GetCarForSector(int) override { return usualCar; }
};

}  // namespace Vontra::StandIns
