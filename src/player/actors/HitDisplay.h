#pragma once

#include "combat/universaldialing/DamageType.h"
#include "core/container/Inject.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Player {

/// Blood and the sound of a hit, whatever the player is doing.
class HitDisplay {
public:
    void Show(DamageType damageType, Vec3 hitPos, Vec3 hitDir);

private:
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    SimpleDirectedVFXParameters hitVFXParams{VisualEffectType::HitBlood};
};

}  // namespace Vontra::Zan::Mission::Player
