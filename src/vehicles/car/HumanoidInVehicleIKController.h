#pragma once

#include "engine/animation/IkGoals.h"
#include "player/presenters/HumanoidIKFollowTargets.h"

namespace engine {
class Animator;
class Time;
}  // namespace engine
namespace Vontra::Zan::Common::Weapon {
class IRangeWeapon;
}

namespace Vontra::Zan::Mission::Vehicle {

/// Keeps the player's hands and feet on what he steers with, and his head where he aims.
class HumanoidInVehicleIKController {
public:
    void Init(Animator& animator, const HumanoidIKFollowTargets& targets);
    /// From 0, where the clips have his limbs, to 1, within that time in s.
    void SetIKWeight(float smoothTime, float from, float to);
    void SetRangeWeaponConfig(const Zan::Common::Weapon::IRangeWeapon& weapon);
    void ToggleShooting(bool status);
    void SetPlayerLookAtDirection(Vec3 direction);
    /// `isReloading`: the hand with the gun does that, and doesn't aim.
    void ProcessPlayerAnimatorIK(bool isReloading = false);

private:
    void PointGun(LimbGoal& hand) const;
    double Now() const;

    Ref<Animator> animator;
    HumanoidIKFollowTargets targets;
    float smoothTime = 0, fromIKWeight = 0, toIKWeight = 0;
    double startTime = 0;
    bool isShooting = false;
    Vec3 lookPosition;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
