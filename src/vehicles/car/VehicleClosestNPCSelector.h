#pragma once

#include <optional>

#include "core/container/Inject.h"
#include "engine/objects/Transform.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianManager.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Finds who stands right before the player's car: his health is shown.
class VehicleClosestNPCSelector {
public:
    std::optional<int> GetClosestNPC(const engine::Transform& car, Vec3 velocity) const;

private:
    Inject<Pedestrian::IPedestrianManager> pedestrianManager;
    Inject<NPC::INPCManager> npcManager;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
