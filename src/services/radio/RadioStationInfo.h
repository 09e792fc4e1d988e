#pragma once

#include "engine/audio/SoundClip.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Sound::Radio {

/// Its key is the name that players see. One without music turns the radio off.
struct RadioStationInfo : IInfo {
    RECORD()
    std::string FIELD(logoSprite, "", "Drawing");
    std::vector<Asset<SoundClip>> FIELD(audioClips);

    bool IsSilence() const { return audioClips.empty(); }
    std::string GetIcon() const override { return logoSprite; }
};

}  // namespace Vontra::Zan::Global::Sound::Radio

namespace Vontra {
using Zan::Global::Sound::Radio::RadioStationInfo;
}
