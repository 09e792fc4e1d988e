#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/objects/Template.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Player {
class PlayerModelHelper;
}

namespace Vontra::Zan::Mission::Actor::FlyActor {

class JetpackModelHelper;

/// What the player flies with.
class WornJetpack {
public:
    /// The one that he wears, or the spare one in place of what his back carries. With neither he flies all the same.
    void PutOn(const Player::PlayerModelHelper& body, const Template& spare);
    void TakeOff();
    /// 1: as always.
    void SetThrust(float thrust) { soundManager->SetPitch(sound, thrust); }

private:
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;

    Ref<JetpackModelHelper> jetpack;
    Ref<Object> lent;
    std::vector<Ref<Object>> putAway;  // what hung in its place
    std::vector<ParentedVFXParameters> flames;
    int sound = ISoundManager::NoPlayback;
};

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
