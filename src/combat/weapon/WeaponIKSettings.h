#pragma once

#include "combat/shoot/RotateLimiter.h"
#include "engine/animation/HumanBone.h"
#include "engine/math/Curve.h"
#include "engine/objects/Template.h"

namespace Vontra::Zan::Common::Weapon {

/// How someone holds a gun: both hands on a small rig that turns with the aim.
struct WeaponIKSettings {
    HumanBone FIELD(IKParent, HumanBone::Chest);  ///< that the rig follows
    RotateLimiter FIELD(RotationLimiter);
    Template FIELD(IKPointsPrefab);                    ///< with WeaponIKPoints
    float FIELD(IKRecoilShift, 0.1f, "m", {0, 2});     ///< a shot throws it back
    float FIELD(IKRecoilLift, 4, "degrees", {0, 90});  ///< and its muzzle up
    Curve FIELD(ReloadLeftHandIKWeightCurve);
    Curve FIELD(ScatterIKWeightCurve);  ///< of the aim that the last shot has thrown off, by the time since it in s
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
