#include "traffic/autopilot/HelicopterAutopilotController.h"

#include "npc/police/IPoliceManager.h"
#include "npc/shoot/INPCShootManager.h"
#include "player/manager/IPlayerManager.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/physics/HelicopterVehicleParent.h"
#include "vehicles/vehicle/Turret.h"

namespace Vontra::Zan::Mission::HelicopterAutopilot {

HelicopterAutopilotController::HelicopterAutopilotController(const Surroundings& surroundings,
                                                             Vehicle::IHelicopterPresenter& presenter,
                                                             const NPCWeaponConfig& gun, int vehicleId,
                                                             float heightAbovePlayer)
    : around(surroundings),
      engine(presenter.GetHelicopterVehicle()),
      config(gun),
      vehicleId(vehicleId),
      heightAbovePlayer(heightAbovePlayer) {
    constexpr float EngineForce = 10;
    engine.engineOn = true;
    engine.EngineForce = std::max(EngineForce, engine.StandartEngineForce);  // it is in the air already
    engine.UpdateMoveParameters({0});
    for (const Ref<Turret>& turret : presenter.GetMainGuns()) {
        gunsMuzzles.push_back(turret->firePositionTransforms.front());
    }
}

void HelicopterAutopilotController::FixedUpdateProcess(double now) {
    constexpr int CriminalStarsCount = 3;
    if (around.policeManager.CurrentCriminalStars() >= CriminalStarsCount) return Follow(now);
    engine.SetInput({.ZInput = 1, .CamPos = {}});  // away from the middle of the city
}

void HelicopterAutopilotController::Follow(double now) {
    constexpr float DistanceToStop = 50, DistanceToShoot = 60;  // m
    constexpr float FireRate = 0.1f;                            // s between two volleys
    constexpr float NearEnough = 2;                             // m
    const Vec3 position = engine.Pose().Position();
    const Vec3 hover = around.playerManager.GetPlayerPosition() + Vec3::Up() * heightAbovePlayer;
    const Vec3 past = position - hover;
    const float distance = past.Length();
    const bool isSteady = std::abs(engine.VehicleBody->Velocity().y) < 1;
    engine.SetInput({.YInput = isSteady && std::abs(past.y) > NearEnough ? -past.y / 100 : 0,
                     .ZInput = distance < DistanceToStop ? 0.0f : 1.0f,
                     .CamPos = position + past});
    if (distance >= DistanceToShoot || now <= lastShot + FireRate) return;
    lastShot = now;
    Shoot();
}

void HelicopterAutopilotController::Shoot() {
    const Vec3 target = around.playerManager.GetPlayerPosition() + around.playerManager.GetNPCTargetOffset();
    if (engine.Pose().Position().y <= target.y) return;
    for (const Ref<Object>& muzzle : gunsMuzzles) {
        const Vec3 from = muzzle->Pose().Position();
        around.npcShootManager.NPCShoot(vehicleId, config, *muzzle, from, (target - from).Normalized());
    }
}

}  // namespace Vontra::Zan::Mission::HelicopterAutopilot
