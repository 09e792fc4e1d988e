#include "combat/shoot/ShootUtils.h"

#include <cmath>

#include "combat/shoot/Hittable.h"
#include "combat/weapon/IWeapon.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Transform.h"

namespace Vontra::Zan::Mission::PlayerShoot::ShootUtils {

float GetAttackDelay(const IRangeWeapon& weapon) { return 1 / weapon.Range().fireRate; }
float GetRechargeTime(const IRangeWeapon& weapon) { return 1 / weapon.Range().reloadSpeed; }

float GetRangeDamageMultipler(float currentRange, float weaponMaxRange, float rangeModifier) {
    return currentRange < weaponMaxRange ? 1 : std::pow(rangeModifier, currentRange / weaponMaxRange);
}

float GetBodyPartDamageMultipler(BodyPartType bodyPart) {
    constexpr float HeadshotDamageMultipler = 2;
    return bodyPart == BodyPartType::Head ? HeadshotDamageMultipler : 1;
}

float CalculateDamage(const IRangeWeapon& weapon, const Hittable* hit, float shootRange) {
    const RangeWeaponValues& values = weapon.Range();
    return weapon.Values().damage / static_cast<float>(values.bulletsCount) *
           (hit ? GetBodyPartDamageMultipler(hit->GetBodyPartType()) : 1) *
           GetRangeDamageMultipler(shootRange, values.maxRange, values.rangeModifier);
}

float GetScatterValue(const IRangeWeapon& weapon, float timeSinceLastShot) {
    const RangeWeaponValues& values = weapon.Range();
    const float recovery = timeSinceLastShot / values.scatterRecoveryTime;
    const float left = recovery <= 1 ? std::pow(0.1f, recovery) : 0;
    return values.startScatter + (1 / values.stability + values.startScatter) * left;
}

Vec3 GetScatterVector(float scatterValue, Vec3 shootDirection, Random& random) {
    const float a = random.Range(-scatterValue, scatterValue);
    const float b = random.Range(-scatterValue, scatterValue);
    return Cross(shootDirection, Vec3::Right()).Normalized() * a + Cross(shootDirection, Vec3::Up()).Normalized() * b;
}

Vec3 GetClampDirection(const Transform& muzzle, Vec3 direction, float xMaxAngle, float yMaxAngle) {
    const float x = std::sin(xMaxAngle), y = std::sin(yMaxAngle);
    Vec3 local = muzzle.DirectionToLocal(direction);
    local = {Clamp(local.x, -x, x), Clamp(local.y, -y, y), Clamp(local.z, std::cos(Max(xMaxAngle, yMaxAngle)), 1.0f)};
    return muzzle.DirectionToWorld(local);
}

std::optional<Vec3> CheckBodyAtPositionHitted(Vec3 hitPoint, Vec3 hitDirection, const Transform& seat,
                                              float cylinderRadius, float cylinderHeight) {
    if (Dot((hitPoint - seat.Position()).Normalized(), hitDirection.Normalized()) > 0) return {};
    const Vec3 q = seat.PointToLocal(hitPoint), e = seat.DirectionToLocal(hitDirection).Normalized();
    const float a = e.x * e.x + e.z * e.z;
    const float b = 2 * (q.x * e.x + q.z * e.z);
    const float c = q.x * q.x + q.z * q.z - cylinderRadius * cylinderRadius;
    const float root = b * b - 4 * a * c;
    if (root < 0 || a == 0) return {};  // past him, or from right above
    const float entry = (-b - std::sqrt(root)) / (2 * a), exit = (-b + std::sqrt(root)) / (2 * a);
    const auto isWithin = [&](float way) {
        const float height = q.y + e.y * way;
        return height >= 0 && height <= cylinderHeight;
    };
    if (!isWithin(exit) && !isWithin(entry)) return {};
    return seat.ToWorld().Point(q + e * entry);
}

}  // namespace Vontra::Zan::Mission::PlayerShoot::ShootUtils
