#pragma once

#include <string>
#include <utility>

#include "core/container/Inject.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::Ability {

/// What is seen and heard of a power for as long as it works on something.
class LastingEffect {
public:
    LastingEffect(const char* effect, const char* sound) : effect(effect), sound(sound) {}

    void Start(Object& on) {
        if (std::exchange(isOn, true)) return;
        vfxParams.Set(effect, &on);
        vfxManager->PlayEffect(vfxParams);
        soundID = soundManager->Play(sound, on);
    }
    void Stop() {
        if (!std::exchange(isOn, false)) return;
        vfxManager->StopEffect(vfxParams);
        soundManager->Stop(std::exchange(soundID, ISoundManager::NoPlayback));
    }

private:
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;

    std::string effect, sound;
    ParentedVFXParameters vfxParams;
    int soundID = ISoundManager::NoPlayback;
    bool isOn = false;
};

}  // namespace Vontra::Zan::Mission::Ability
