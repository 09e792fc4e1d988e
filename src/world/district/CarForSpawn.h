#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Assets.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// A car that may come, and who may sit in it.
struct CarForSpawn {
    DECLARE_ASSET("trafficcars")

    std::string FIELD(VehicleName, "DefaultVehicle", "Vehicle");
    std::vector<std::string> FIELD(NPCName, {"NPC/DefaultNPC"}, "NPC");
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
