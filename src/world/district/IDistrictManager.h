#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::TrafficManager {
struct CarForSpawn;
}
namespace Vontra {
using Zan::Mission::TrafficManager::CarForSpawn;
}

namespace Vontra::Zan::Mission::District {

class IDistrictManager : public virtual IBean {
public:
    /// Whose part of the city that is: "Home", "Ghetto" ... Borders run through sectors: without a position (zero) the
    /// answer is that of the sector's middle.
    virtual std::string GetAreaForSector(int sector, Vec3 position) const = 0;

    // Each time another one, as often as the sector's table says.
    virtual std::string GetPedestrianForSector(int sector) = 0;  ///< the key of an NPC
    virtual const CarForSpawn& GetCarForSector(int sector) = 0;  ///< good until the next call
};

}  // namespace Vontra::Zan::Mission::District

namespace Vontra {
using namespace Zan::Mission::District;
}
