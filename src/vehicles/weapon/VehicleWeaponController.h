#pragma once

#include <vector>

#include "npc/shoot/NPCWeaponConfig.h"

namespace engine {
class Random;
}
namespace Vontra::Zan::Mission::NPC {
class INPCShootManager;
}

namespace Vontra::Zan::Mission::Vehicle {

class IVehiclePresenter;
class Turret;
struct VehicleStatus;

/// Lets a car that drives itself aim at the player, and shoot when its driver wants that. It ends with him.
class VehicleWeaponController {
public:
    /// `now` is the game's time, here and below.
    VehicleWeaponController(IVehiclePresenter& presenter, NPC::INPCShootManager& shootManager,
                            const VehicleStatus& status, const NPCWeaponConfig& config, double now);

    void FixedUpdateProcess(Vec3 playerPosition);
    /// `target` is the middle of him. Each gun shoots as often as it can, if it looks that way.
    void Fire(Vec3 target, double now, Random& random);

private:
    bool IsDriverAlive() const;
    void Shooting(const Turret& gun, Vec3 target, Random& random);

    IVehiclePresenter& presenter;
    NPC::INPCShootManager& shootManager;
    const VehicleStatus& status;
    NPCWeaponConfig config;
    std::vector<double> lastShotMainGuns;  // s of game time
    bool isArmed = true;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
