#pragma once

#include <vector>

#include "combat/shoot/ShootUtils.h"
#include "combat/weapon/IWeapon.h"
#include "engine/objects/Object.h"
#include "engine/objects/Time.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::PlayerShoot {

/// One trigger: the gun in the player's hand, or guns of his vehicle.
struct FireSlot {
    static constexpr double Never = -1e9;

    const IRangeWeapon* weapon = nullptr;  ///< null: there is none
    std::vector<Ref<Object>> muzzles;
    ShotTracerVFXParameters tracer;
    ParentedVFXParameters muzzleFire, subShoot;
    float throwUpDelayTimer = 0;   ///< s since it was pulled
    double lastShootTime = Never;  ///< s; when it was due
    bool needShoot = false;        ///< a shot is on its way

    void Fill(const IRangeWeapon* newWeapon, const std::vector<Object*>& newMuzzles) {
        *this = {};
        weapon = newWeapon;
        muzzles.assign(newMuzzles.begin(), newMuzzles.end());
        if (!weapon) return;
        tracer.EffectType = weapon->Range().tracerType;
        muzzleFire.EffectType = weapon->Range().muzzleFireType;
        subShoot.EffectType = weapon->Range().subShootVFXType;
    }
    /// Steps are long for the fastest guns: what this shot came late doesn't put off the next one.
    void Shot(double now) {
        const double due = weapon ? lastShootTime + ShootUtils::GetAttackDelay(*weapon) : now;
        lastShootTime = due > now - Time::Step ? due : now;
    }
    float TimeSinceShot(double now) const { return static_cast<float>(now - lastShootTime); }
};

}  // namespace Vontra::Zan::Mission::PlayerShoot
