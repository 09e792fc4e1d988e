#pragma once

#include "combat/battlefield/IBattlefieldReact.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IEvadeCarCollision.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/voidzone/IVoidZoneReactable.h"

namespace Vontra::Zan::Mission::UniversalDialing {

/// Takes what happens to things that nobody holds, and does nothing.
class DialerNullWrapper : public virtual IHitReceiverManager,
                          public virtual IExplodableManager,
                          public virtual IMeleeHitReceiverManager,
                          public virtual ICollisionEnterManager,
                          public virtual IDynamicObjectHolder,
                          public virtual IAerostatAttacherManager,
                          public virtual IKickableManager,
                          public virtual IRopeDraggableManager,
                          public virtual ITelekinesisReactable,
                          public virtual IJumperReactableManager,
                          public virtual IVoidZoneReactable,
                          public virtual IBattlefieldReact,
                          public virtual IEvadeCarCollision,
                          public virtual IStatusEffectReceiverManager {
public:
    bool IsContainsID(int) const override { return false; }
    void Hit(int, int, float, DamageType, Vec3, Vec3, BodyPartType) override {}
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }
    void Explode(int, int, Vec3, Vec3, float, DamageType, float, ForceMode) override {}
    bool NeedDefferedExplodeDamage() const override { return false; }
    void HitMelee(int, int, float, Vec3, Vec3, DamageType) override {}
    void CollisionEnter(int, int, const Collision&) override {}
    void ClearAreaFromObject(int, Vec3, float, bool) override {}
    void AttachAerostat(int, Vec3) override {}
    EntityType GetTargetType() const override { return EntityType::Vehicle; }
    void Kick(int, float, float, Vec3, Vec3) override {}
    Object* Drag(int, Vec3, float) override { return nullptr; }
    void Grab(int, Vec3) override {}
    void GrabEnd(int) override {}
    Object* GetTransformForGrab(int) override { return nullptr; }
    void ApplyJumperForce(int, Vec3) override {}
    void HitByVoidZone(int, int, float, DamageType, Vec3, bool, Vec3) override {}
    void IDInBattlefield(int, int, bool, Vec3, float) override {}
    void JumpAside(int, Vec3, bool) override {}
    void UpdateStatusEffect(StatusEffectStuff&) override {}
    void RemoveStatusEffect(StatusEffectStuff&) override {}
};

}  // namespace Vontra::Zan::Mission::UniversalDialing
