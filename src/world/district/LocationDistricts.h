#pragma once

#include "services/content/IInfo.h"
#include "traffic/cars/CarForSpawn.h"

namespace Vontra::Zan::Mission::District {

struct NPCWithChance {
    std::string FIELD(NpcId, "", "NPC");
    float FIELD(Chance, 1, "share", {0, 1});
};

struct CarWithChance {
    Asset<TrafficManager::CarForSpawn> FIELD(CarForSpawn);
    float FIELD(Chance, 1, "share", {0, 1});
};

/// Whose a sector is, and who walks and drives there.
struct SectorSpawn {
    int FIELD(Sector);
    std::string FIELD(Area, "None", "Areas");  ///< "None": no district
    std::vector<NPCWithChance> FIELD(NPCDistribution);
    std::vector<CarWithChance> FIELD(CarDistribution);
};

/// The districts of one location. Its key is "District" and the name of the location's scene.
struct LocationDistricts : IInfo {
    RECORD()
    static constexpr const char* DistrictNamePrefix = "District";
    std::string FIELD(LocationName);
    std::vector<SectorSpawn> FIELD(SpawnDistributionBySector);
};

}  // namespace Vontra::Zan::Mission::District

namespace Vontra {
using Zan::Mission::District::LocationDistricts;
}
