#include "devtools/range/ShootingRangeManager.h"

#include <limits>
#include <stdexcept>

#include "combat/weapon/WeaponParts.h"
#include "devtools/range/ShootingRangeTarget.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"

namespace Vontra::Zan::Common::Weapon::ShootingRange {

DEFINE_COMPONENT(ShootingRangeTarget)
DEFINE_COMPONENT(ShootingRangeManager)

void ShootingRangeManager::SetCurrentWeapon(const IWeapon& weapon, OwnerWeaponType owner) {
    if (placedWeaponModel) {
        StopShoot();
        poolManager->ReturnToPool(placedWeaponModel.Get());
        placedWeaponModel = placedWeaponMuzzle = nullptr;
    }
    weaponOwnerType = owner;
    if (const Template& model = weapon.Values().gameplayModelPrefab) {
        placedWeaponModel = &poolManager->GetFromPool(model);
        if (auto* const muzzle = FindComponentBelow<WeaponMuzzlePseudoTag>(*placedWeaponModel, Inactive::Included))
            placedWeaponMuzzle = &muzzle->Owner();
    }
    if (owner == OwnerWeaponType::NPC) {
        constexpr int Endless = std::numeric_limits<int>::max();
        currentWeapon = &weapon;
        currentNPCWeaponConfig = NPCWeaponConfig(&weapon);
        currentNPCWeaponConfig.ExistingAmmo = currentNPCWeaponConfig.CartridgeAmmo = Endless;
        return;
    }
    const auto* const info = dynamic_cast<const WeaponInfo*>(&weapon);
    if (!info) throw std::invalid_argument("'" + weapon.GetName() + "' is no weapon of the player");
    auto computed = calculator.CalculateWeapon(*info, false);
    changeWeaponAction(*computed);
    changeWeaponModelAction(GetMuzzle());
    playersWeapon = std::move(computed);  // until now the shooting service may have had the one before
    currentWeapon = playersWeapon.get();
}

void ShootingRangeManager::StartShoot(float shootTime, bool shootCartridge, int shootCount) {
    const IRangeWeapon* const gun = Gun();
    if (gun && weaponOwnerType != OwnerWeaponType::NPC) playerShootAction(1);
    npcShootInput = gun && weaponOwnerType == OwnerWeaponType::NPC;
    startShootTime = GetTime().Now();
    stopShootTime = Never;
    targetShootingTime = shootTime;
    targetShootCount = shootCartridge ? (gun ? gun->Range().cartridgeClipSize : 0) : shootCount;
}

void ShootingRangeManager::StopShoot() {
    if (Gun() && weaponOwnerType != OwnerWeaponType::NPC) playerShootAction(0);
    npcShootInput = false;
    stopShootTime = GetTime().Now();
    targetShootingTime = NoLimit;
    targetShootCount = -1;
}

void ShootingRangeManager::ResetResult() {
    resultedDamage = 0;
    hitPositions.clear();
    startShootTime = stopShootTime = Never;
}

float ShootingRangeManager::GetShootTime() const {
    if (startShootTime == Never) return 0;
    return static_cast<float>((stopShootTime == Never ? GetTime().Now() : stopShootTime) - startShootTime);
}

void ShootingRangeManager::Hit(int, int, float damage, DamageType, Vec3 hitPos, Vec3, BodyPartType) {
    resultedDamage += damage;
    hitPositions.push_back(hitPos);
}
void ShootingRangeManager::Explode(int, int, Vec3, Vec3, float damage, DamageType, float, ForceMode) {
    resultedDamage += damage;
}

void ShootingRangeManager::OnStep() {
    PlaceWeaponOnPosition();
    if (targetShootingTime != NoLimit && GetShootTime() >= targetShootingTime) StopShoot();
    if (targetShootCount != -1 && GetResulterShootCount() >= targetShootCount) StopShoot();
    if (npcShootInput) ShootAsNPC();
}

/// The muzzle is as far from the target as it should be, however long the weapon is.
void ShootingRangeManager::PlaceWeaponOnPosition() {
    const Vec3 place(0, 0, -range);
    if (!placedWeaponMuzzle) return defaultMuzzle->Pose().SetPose(place, {});
    Transform& model = placedWeaponModel->Pose();
    const Transform& muzzle = placedWeaponMuzzle->Pose();
    model.SetRotation(muzzle.Rotation().Inverse() * model.Rotation());
    model.SetPosition(model.Position() + place - muzzle.Position());
}

void ShootingRangeManager::ShootAsNPC() {
    constexpr int Id = 10;
    if (npcShootManager->IsAvailableToShoot(currentNPCWeaponConfig) != CheckAvailableShootResult::Available) return;
    Object& muzzle = GetMuzzle();
    const Vec3 place = muzzle.Pose().Position();
    if (currentWeapon->Values().weaponType == WeaponType::Projectile) {
        npcShootManager->ShootProjectile(Id, currentNPCWeaponConfig, muzzle, place, {}, {});
    } else {
        npcShootManager->NPCShoot(Id, currentNPCWeaponConfig, muzzle, place, (-place).Normalized());
    }
}

void ShootingRangeManager::OnAfterFrame() {
    auto* const graphics = GetWorld().Find<Graphics>();
    if (!graphics || !graphics->GetOutlines().AreShown()) return;
    for (const Vec3 hit : hitPositions) graphics->GetOutlines().AddSphere(hit, 0.1f, {1, 0, 0});
}

}  // namespace Vontra::Zan::Common::Weapon::ShootingRange
