#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Global::Sound {

/// Sounds with each click of its button, or each turn of its switch.
class ButtonClickSound final : public Component {
    COMPONENT()

    std::string FIELD(sound, "", "SoundTypes");

    Inject<ISoundManager> soundManager;

    void OnStarted() override {
        if (auto* const button = FindComponent<Button>(Owner())) {
            button->clicked.Listen(*this, [&] { soundManager->PlayOneShotUI(sound); });
        }
        if (auto* const toggle = FindComponent<Toggle>(Owner())) {
            toggle->changed.Listen(*this, [&](bool) { soundManager->PlayOneShotUI(sound); });
        }
    }
};

/// Sounds as soon as a finger is on it.
class PointerDownSound final : public Component, public PressHandler {
    COMPONENT()

    std::string FIELD_AS(sound, "Sound", "", "SoundTypes");

    Inject<ISoundManager> soundManager;

    void OnPressed(Pointer&) override { soundManager->PlayOneShotUI(sound); }
    void OnReleased(Pointer&) override {}
};

/// Sounds while its slider moves: each time to its end, or a drag would be a rattle.
class OnSliderValueChangeSound final : public Component {
    COMPONENT()

    std::string FIELD_AS(sound, "Sound", "", "SoundTypes");

    Inject<ISoundManager> soundManager;
    int playback = ISoundManager::NoPlayback;

    void OnEnabled() override {
        auto* const slider = FindComponent<Slider>(Owner());
        if (slider) slider->changed.Listen(*this, [this](float) { Play(); });
    }
    void OnDisabled() override {
        if (auto* const slider = FindComponent<Slider>(Owner())) slider->changed.Forget(*this);
    }
    void Play() {
        if (IsStarted() && !soundManager->IsPlaying(playback)) playback = soundManager->Play(sound);
    }
};

}  // namespace Vontra::Zan::Global::Sound
