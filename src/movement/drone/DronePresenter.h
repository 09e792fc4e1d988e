#pragma once

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Ability::Drone {

/// A small machine with a gun.
class DronePresenter final : public Component {
    COMPONENT()
    Ref<Object> PART(muzzle);

public:
    Object& GetMuzzle() const { return *muzzle; }
    /// `fireRate` in shots a second. A slow gun has time for the whole movement.
    void SetShootAnimationSpeed(float fireRate, float shootAnimationLength) {
        if (fireRate > 1 / shootAnimationLength) GetAnimator().SetFloat("shootRate", fireRate * shootAnimationLength);
    }
    void ShootAnim() { GetAnimator().SetTrigger("shoot"); }
    void Flip() { GetAnimator().SetTrigger("flip"); }

private:
    Animator& GetAnimator() const { return *FindComponent<Animator>(Owner()); }
};

}  // namespace Vontra::Zan::Mission::Ability::Drone
