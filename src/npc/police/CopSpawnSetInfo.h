#pragma once

#include <string>
#include <vector>

#include "services/content/IInfo.h"
#include "world/district/CarForSpawn.h"

namespace Vontra::Zan::Mission::Police {

/// Who comes after a player with that many stars.
struct CopSpawnSetInfo final : IInfo {
    RECORD()
    int FIELD(stars, 0, nullptr, {0, 100});
    float FIELD(spawnCopChance, 0, nullptr, {0, 1});    ///< of a car or a passer-by to be one of them
    int FIELD(smartCopMaxCount, 0, nullptr, {0, 100});  ///< after him at once
    float FIELD(sightRadius, 0, "m", {0, 500});         ///< that they see him down an open street; 0: only near them
    std::vector<CarForSpawn> FIELD(spawnCars);
    std::vector<std::string> FIELD(spawnPedestrians, {}, "NPC");

    std::vector<CarForSpawn> FIELD(spawnHelicopters);
    int FIELD(helicoptersMaxCount, 0, nullptr, {0, 100});
    float FIELD(helicopterSpawnDelay, 60, "s", {0, 1e4});
    std::vector<CarForSpawn> FIELD(spawnTanks);
    int FIELD(tanksMaxCount, 0, nullptr, {0, 100});
    float FIELD(tankSpawnDelay, 40, "s", {0, 1e4});
};

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
