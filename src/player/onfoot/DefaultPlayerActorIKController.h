#pragma once

#include "combat/weapon/WeaponIKSettings.h"
#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "engine/animation/IkGoals.h"
#include "engine/objects/Object.h"
#include "player/onfoot/WeightCurve.h"

namespace engine {
class AnimationClip;
class Animator;
class Time;
template <class T>
class Asset;
}  // namespace engine
namespace Vontra::Zan::Common::Weapon {
class IRangeWeapon;
class WeaponIKPoints;
}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra::Zan::Mission::Player {

/// Holds the player's hands on his gun, and the gun where he aims. His figure in the shop holds it just so.
class DefaultPlayerActorIKController {
public:
    void Init(Animator& figure);
    void DeInit() { animator = {}; }
    void SetRangeWeaponConfig(const IRangeWeapon& weapon);

    void SetIKWeight(float weight) { ikWeight = weight; }  ///< 0: the hands follow the clips
    void SetPlayerLookAtDirection(Vec3 direction) { lookAtDirection = direction; }
    void SetHitPosition(Vec3 hitPosition);

    void PlayerShoot();
    void PlayerRecharge();
    /// Over what he does otherwise.
    void PlayItemUsingAnimation(const Asset<AnimationClip>& clip);

    void ProcessUpdate();
    void ProcessPlayerAnimatorIK();

private:
    double Now() const;
    void RaiseWeaponLayer(float stay);
    void FollowAim();
    float ScatterShare(double sinceShot) const;

    Inject<IPoolManager> poolManager;

    Ref<Animator> animator;
    Ref<Object> body;
    int weaponLayer = -1;

    float ikWeight = 0, reloadIKWeight = 1, doActionWeight = 0;
    WeaponIKSettings settings;
    Ref<WeaponIKPoints> ikPoints;
    Ref<Object> ikParent;
    IkGoals targets;  // without their weights

    WeightCurve weaponLayerCurve, reloadCurve, itemUseCurve;
    float reloadTime = 1, shootTime = 1;                                                                // s
    double lastRechargeTime = 1e9, lastShootTime = -1e9, weaponLayerStart = -1e9, itemUseStart = -1e9;  // s
    Vec3 lookAtDirection = Vec3::Forward(), lookAtDirectionOffset;
};

}  // namespace Vontra::Zan::Mission::Player
