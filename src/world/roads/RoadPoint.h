#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::RoadSystem {

/// A place that cars or people on foot go to next.
struct RoadPoint {
    bool Spawner = true;  ///< they may appear here
    bool Parking = true;  ///< a car may stand here; those that leave take any of its links
    Vec3 Point;
    Quat Rotation;                        ///< of who appears here
    float SpeedLimit = 10;                ///< m/s, of cars on their way to it
    int Crossing = -1;                    ///< that this lies in, or before; none: -1
    bool StopLine = false;                ///< here cars wait until the crossing is free
    bool HasRightOfWay = false;           ///< and those from the side wait for them
    float ReachRadius = 1;                ///< m, within which people on foot have arrived
    bool IsGuard = false;                 ///< somebody stands guard here
    std::vector<std::string> NPCsTypes;   ///< who that may be
    std::string SpecificVehicle;          ///< that always parks here; none: any
    std::vector<int> LinkedPointIndexes;  ///< where one may go on to, in one direction; the first is the main road
};

}  // namespace Vontra::Zan::Mission::RoadSystem

namespace Vontra {
using Zan::Mission::RoadSystem::RoadPoint;
}
