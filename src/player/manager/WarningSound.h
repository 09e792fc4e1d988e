#pragma once

#include "core/container/Inject.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::Player {

/// Sounds as long as something is low.
class WarningSound {
public:
    explicit WarningSound(const char* sound) : sound(sound) {}
    void Start() {
        if (playback == ISoundManager::NoPlayback) playback = soundManager->Play(sound);
    }
    void Stop() {
        if (playback != ISoundManager::NoPlayback) soundManager->Stop(playback);
        playback = ISoundManager::NoPlayback;
    }

private:
    Inject<ISoundManager> soundManager;
    const char* sound;
    int playback = ISoundManager::NoPlayback;
};

}  // namespace Vontra::Zan::Mission::Player
