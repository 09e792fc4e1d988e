#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"
#include "services/sound/ISoundVolumeManager.h"

namespace Vontra::StandIns {

/// One of the volumes in the options.
class VolumeRow final : public Component {
    COMPONENT()

    Inject<ISoundVolumeManager> manager;
    Inject<ILocalizationManager> localizationManager;

    Ref<Slider> PART(volume);

public:
    struct Volume {
        const char* title = nullptr;  ///< key of its text
        float (ISoundVolumeManager::*get)() const = nullptr;
        void (ISoundVolumeManager::*set)(float) = nullptr;
    };

    void Show(const Volume& newVolume) {
        shown = newVolume;
        volume->SetSilently(((*manager).*shown.get)());
        FindComponent<Text>(Owner())->SetText(localizationManager->Translate(shown.title));
    }

    void HANDLER(VolumeChanged)(float value) { ((*manager).*shown.set)(value); }
    void HANDLER(Step)(float direction) { volume->Step({direction, 0}); }

private:
    Volume shown;
};

}  // namespace Vontra::StandIns
