#pragma once

#include "world/sectormanager/SectorHelper.h"

namespace Vontra::Zan::Mission::Pickups {

/// A place where something lies each time the player comes by.
class PickupSpawner final : public Component {
    COMPONENT()
public:
    std::string FIELD(PickupName, "", "PickupName");
    int FIELD(Amount, 10, nullptr, {0, 1e6});
    float FIELD(RespawnTime, 30, "s");
};

/// On a root object of a location.
class PickupSpawnerHelper final : public SectorHelper<PickupSpawner> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Pickups

namespace Vontra {
using namespace Zan::Mission::Pickups;
}
