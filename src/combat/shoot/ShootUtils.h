#pragma once

#include <optional>

#include "combat/shoot/BodyPartType.h"
#include "engine/math/Vec3.h"

namespace engine {
class Random;
class Transform;
}  // namespace engine
namespace Vontra::Zan::Common::Weapon {
class IRangeWeapon;
}

namespace Vontra::Zan::Mission::PlayerShoot {

class Hittable;

/// What all who shoot reckon alike.
namespace ShootUtils {

float GetAttackDelay(const Zan::Common::Weapon::IRangeWeapon& weapon);   ///< s
float GetRechargeTime(const Zan::Common::Weapon::IRangeWeapon& weapon);  ///< s

float GetRangeDamageMultipler(float currentRange, float weaponMaxRange, float rangeModifier);
float GetBodyPartDamageMultipler(BodyPartType bodyPart);
/// Of one bullet that has flown so far. What it hit may be no Hittable.
float CalculateDamage(const Zan::Common::Weapon::IRangeWeapon& weapon, const Hittable* hit, float shootRange);

/// How far aside a bullet goes for each metre ahead, at most.
float GetScatterValue(const Zan::Common::Weapon::IRangeWeapon& weapon, float timeSinceLastShot);
Vec3 GetScatterVector(float scatterValue, Vec3 shootDirection, Random& random);

/// As far to each side as the gun turns, in radians.
Vec3 GetClampDirection(const Transform& muzzle, Vec3 direction, float xMaxAngle, float yMaxAngle);

/// Where a shot into a vehicle hits who sits in it, if it does.
std::optional<Vec3> CheckBodyAtPositionHitted(Vec3 hitPoint, Vec3 hitDirection, const Transform& seat,
                                              float cylinderRadius, float cylinderHeight);

}  // namespace ShootUtils
}  // namespace Vontra::Zan::Mission::PlayerShoot

namespace Vontra {
using namespace Zan::Mission::PlayerShoot;
}
