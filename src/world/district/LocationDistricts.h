#pragma once

#include "services/content/IInfo.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::District {

struct NPCWithChance {
    std::string FIELD(NpcId, "", "NPC");
    float FIELD(Chance, 1, "share", {0, 1000});
};

struct CarWithChance {
    std::string FIELD(VehicleName, "", "Vehicle");
    float FIELD(Chance, 1, "share", {0, 1000});
};

/// Who walks and drives in some quarters; chances count against each other.
struct SpawnTable {
    std::vector<std::string> FIELD(Quarters);  ///< of the plan
    std::vector<NPCWithChance> FIELD(NPCDistribution);
    std::vector<CarWithChance> FIELD(CarDistribution);  ///< none: the usual ones
    std::vector<std::string> FIELD(Drivers, {}, "NPC");
};

/// The life of one location. Its key is "District" and the name of the location's scene.
struct LocationDistricts : IInfo {
    RECORD()
    static constexpr const char* DistrictNamePrefix = "District";
    Asset<CityPlan> FIELD(plan);  ///< says what lies in which quarter; none: all is usual
    std::vector<SpawnTable> FIELD(SpawnDistribution);
};

}  // namespace Vontra::Zan::Mission::District

namespace Vontra {
using Zan::Mission::District::LocationDistricts;
}
