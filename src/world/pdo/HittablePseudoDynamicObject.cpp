#include "world/pdo/HittablePseudoDynamicObject.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::PDOManager {

void HittablePseudoDynamicObject::SetUpPDO(const PDONeighbours& newNeighbours) {
    PseudoDynamicObject::SetUpPDO(newNeighbours);
    currentHP = maxHP;
}

void HittablePseudoDynamicObject::ResetPDO() {
    currentHP = maxHP;
    isDestoyed = false;
    PseudoDynamicObject::ResetPDO();
}

void HittablePseudoDynamicObject::Hit(int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
    currentHP = Clamp(currentHP - damage, 0.0f, maxHP);
    if (dynamicOnHit && minHpPercentForDynamic >= currentHP / maxHP) SetUpRigidBody();
    PlayHitEffect(damageType, hitPos, hitDir);
    LastHitID = otherID;
    if (currentHP > 0 || isDestoyed || notDestroyable) return;
    isDestoyed = true;
    OnPDODestroy();
}

void HittablePseudoDynamicObject::PlayHitEffect(DamageType damageType, Vec3 hitPos, Vec3 hitDir) const {
    const auto effect = std::ranges::find(hitEffects, damageType, &PDOHitEffect::damageType);
    if (effect == hitEffects.end()) return;
    SimpleDirectedVFXParameters parameters(effect->HitEffect);
    parameters.Set(hitPos, hitDir);
    Neighbours().vfxManager.PlayEffect(parameters);
    Neighbours().soundManager.Play(effect->SoundEffect, hitPos);
}

}  // namespace Vontra::Zan::Mission::PDOManager
