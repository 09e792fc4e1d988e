#include <cmath>

#include "core/Manager.h"
#include "engine/audio/Audio.h"
#include "engine/math/Scalar.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/sound/ISoundVolumeManager.h"

namespace Vontra::Zan::Global::Sound {

class SoundVolumeManager final : public Component, public virtual ISoundVolumeManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;
    Inject<Audio> audio;

    struct Setting {
        const char* parameter;  // of the mixer
        const char* preference;
        float value = 0.5f;
    };
    Setting settings[5] = {{"musicVol", "MusicVolume"},
                           {"soundVol", "SoundVolume"},
                           {"effectVol", "EffectVolume"},
                           {"voicesVol", "VoicesVolume"},
                           {"radioVol", "RadioVolume"}};
    bool soundStatus = true;

    static constexpr const char* MasterPreference = "MasterVolume";

    void PostResolved() override {
        soundStatus = preferenceManager->LoadValue(MasterPreference, soundStatus);
        Apply("masterVol", soundStatus);
        for (Setting& setting : settings) {
            setting.value = preferenceManager->LoadValue(setting.preference, setting.value);
            Apply(setting.parameter, setting.value);
        }
    }

    void Apply(const char* parameter, float value) {
        audio->GetMixer().SetParameter(parameter, Near(value, 0) ? Mixer::Silence : 20 * std::log10(value));
    }

    bool GetEnableSoundStatus() const override { return soundStatus; }
    void SetEnableSoundsStatus(bool status) override {
        soundStatus = status;
        Apply("masterVol", status);
        preferenceManager->SaveValue(MasterPreference, status);
    }

    float Get(Volume volume) const override { return settings[volume].value; }
    void Set(Volume volume, float value) override {
        Setting& setting = settings[volume];
        setting.value = value;
        Apply(setting.parameter, value);
        preferenceManager->SaveValue(setting.preference, value);
    }
};

}  // namespace Vontra::Zan::Global::Sound
