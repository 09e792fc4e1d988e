#include "core/Manager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Toggle.h"
#include "services/sound/ISoundVolumeManager.h"
#include "ui/options/SliderRow.h"

namespace Vontra::Zan::Global::Options {

/// How loud he wants to hear what.
class SoundOptions final : public Component {
    COMPONENT()

    using Volumes = ISoundVolumeManager;
    Inject<Volumes> volumeManager;

    Ref<Toggle> PART(soundButton);
    Ref<CanvasGroup> PART(volumes);  // take no input while there is no sound
    Ref<SliderRow> PART(musicVolume);
    Ref<SliderRow> PART(radioVolume);
    Ref<SliderRow> PART(voicesVolume);
    Ref<SliderRow> PART(effectsVolume);
    Ref<SliderRow> PART(soundVolume);

    struct Row {
        const Ref<SliderRow>& row;
        float (Volumes::*get)() const;
        void (Volumes::*set)(float);
    };
    std::vector<Row> Rows() const {
        return {{musicVolume, &Volumes::GetMusicVolume, &Volumes::SetMusicVolume},
                {radioVolume, &Volumes::GetRadioVolume, &Volumes::SetRadioVolume},
                {voicesVolume, &Volumes::GetVoicesVolume, &Volumes::SetVoicesVolume},
                {effectsVolume, &Volumes::GetEffectVolume, &Volumes::SetEffectVolume},
                {soundVolume, &Volumes::GetSoundVolume, &Volumes::SetSoundVolume}};
    }

    void OnStarted() override {
        for (const Row& each : Rows()) {
            each.row->GetSlider().changed.Listen(
                *this, [this, set = each.set](float value) { ((*volumeManager).*set)(value); });
        }
        Show();
    }
    void OnEnabled() override {
        if (IsStarted()) Show();
    }
    void Show() {
        for (const Row& each : Rows()) each.row->GetSlider().SetSilently(((*volumeManager).*each.get)());
        soundButton->SetOn(volumeManager->GetEnableSoundStatus());
        PaintSwitch();
    }
    void HANDLER(EnableSound)(bool isOn) {
        volumeManager->SetEnableSoundsStatus(isOn);
        PaintSwitch();
    }
    void PaintSwitch() {
        const bool isOn = volumeManager->GetEnableSoundStatus();
        volumes->SetInteractable(isOn);
        volumes->SetAlpha(isOn ? 1 : 0.4f);
    }
};

}  // namespace Vontra::Zan::Global::Options
