#include "vehicles/weapon/VehicleWeaponController.h"

#include "core/chance/Ranged.h"
#include "engine/objects/Time.h"
#include "npc/NPCStatus.h"
#include "npc/shoot/INPCShootManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/Turret.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

VehicleWeaponController::VehicleWeaponController(IVehiclePresenter& presenter, INPCShootManager& shootManager,
                                                 const VehicleStatus& status, const NPCWeaponConfig& config, double now)
    : presenter(presenter),
      shootManager(shootManager),
      status(status),
      config(config),
      lastShotMainGuns(presenter.GetMainGuns().size(), now) {}

bool VehicleWeaponController::IsDriverAlive() const {
    return !status.IsDead && !status.NpcStatus.empty() && status.NpcStatus[0] && !status.NpcStatus[0]->IsDead;
}

void VehicleWeaponController::FixedUpdateProcess(Vec3 playerPosition) {
    isArmed = isArmed && IsDriverAlive();
    if (isArmed) presenter.MainGunsAimProcess(playerPosition, Time::Step);
}

void VehicleWeaponController::Fire(Vec3 target, double now, Random& random) {
    if (!isArmed) return;
    const std::vector<Ref<Turret>>& guns = presenter.GetMainGuns();
    for (size_t i = 0; i < lastShotMainGuns.size(); ++i) {
        if (now <= lastShotMainGuns[i] + 1 / config.ShootSpeed) continue;
        Shooting(*guns[i], target, random);
        lastShotMainGuns[i] = now;
    }
}

void VehicleWeaponController::Shooting(const Turret& gun, Vec3 target, Random& random) {
    constexpr RangedFloat TargetAngle{5, 25};  // degrees that a muzzle may look past him
    for (const Ref<Object>& muzzle : gun.firePositionTransforms) {
        const Vec3 from = muzzle->Pose().Position(), way = target - from;
        if (Angle(muzzle->Pose().Forward(), way) >= TargetAngle.Random(random)) continue;
        const WeaponType type = config.Weapon->Values().weaponType;
        if (type == WeaponType::Projectile) {
            shootManager.ShootProjectile(status.VehicleID, config, *muzzle, from, target, {});
        } else if (type == WeaponType::Range) {
            shootManager.NPCShoot(status.VehicleID, config, *muzzle, from, way.Normalized());
        }
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
