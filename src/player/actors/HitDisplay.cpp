#include "player/actors/HitDisplay.h"

namespace Vontra::Zan::Mission::Player {

void HitDisplay::Show(DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
    const bool isBlow = damageType == DamageType::Blunt || damageType == DamageType::Slice;
    if (!isBlow && damageType != DamageType::Bullet) return;
    hitVFXParams.Set(hitPos, -hitDir);
    vfxManager->PlayEffect(hitVFXParams);
    soundManager->Play(isBlow ? "Hit/Melee/Body" : "Hit/Bullet/Body", hitPos);
}

}  // namespace Vontra::Zan::Mission::Player
