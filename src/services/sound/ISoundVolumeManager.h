#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Sound {

/// How loud the player wants what. He finds it again in the next run.
class ISoundVolumeManager : public virtual IBean {
public:
    float GetMusicVolume() const { return Get(Music); }  ///< 0 to 1, as all others
    float GetSoundVolume() const { return Get(Sound); }  ///< of screens
    float GetEffectVolume() const { return Get(Effect); }
    float GetVoicesVolume() const { return Get(Voices); }
    float GetRadioVolume() const { return Get(Radio); }
    void SetMusicVolume(float value) { Set(Music, value); }
    void SetSoundVolume(float value) { Set(Sound, value); }
    void SetEffectVolume(float value) { Set(Effect, value); }
    void SetVoicesVolume(float value) { Set(Voices, value); }
    void SetRadioVolume(float value) { Set(Radio, value); }

    virtual bool GetEnableSoundStatus() const = 0;
    virtual void SetEnableSoundsStatus(bool status) = 0;

protected:
    enum Volume { Music, Sound, Effect, Voices, Radio };
    virtual float Get(Volume volume) const = 0;
    virtual void Set(Volume volume, float value) = 0;
};

}  // namespace Vontra::Zan::Global::Sound

namespace Vontra {
using Zan::Global::Sound::ISoundVolumeManager;
}
