#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "npc/shoot/NPCWeaponConfig.h"

namespace Vontra::Zan::Mission::NPC {
class INPCShootManager;
}
namespace Vontra::Zan::Mission::Player {
class IPlayerManager;
}
namespace Vontra::Zan::Mission::Police {
class IPoliceManager;
}
namespace Vontra::Zan::Mission::Vehicle {
class HelicopterVehicleParent;
class IHelicopterPresenter;
}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra::Zan::Mission::HelicopterAutopilot {

/// Flies a helicopter of the police. It hangs above a player who is wanted enough and shoots at him; else it flies
/// away.
class HelicopterAutopilotController {
public:
    struct Surroundings {
        Police::IPoliceManager& policeManager;
        Player::IPlayerManager& playerManager;
        NPC::INPCShootManager& npcShootManager;
    };
    /// Its engine runs from now on. `gun`: what it shoots with; `vehicleId`: who shoots.
    HelicopterAutopilotController(const Surroundings& surroundings, Vehicle::IHelicopterPresenter& presenter,
                                  const NPCWeaponConfig& gun, int vehicleId, float heightAbovePlayer);

    /// One physics step, before the helicopter's own. `now` is the game's time.
    void FixedUpdateProcess(double now);

private:
    void Follow(double now);
    void Shoot();

    const Surroundings around;
    Vehicle::HelicopterVehicleParent& engine;
    std::vector<Ref<Object>> gunsMuzzles;
    NPCWeaponConfig config;
    const int vehicleId;
    const float heightAbovePlayer;  // m
    double lastShot = 0;            // s of game time
};

}  // namespace Vontra::Zan::Mission::HelicopterAutopilot

namespace Vontra {
using namespace Zan::Mission::HelicopterAutopilot;
}
