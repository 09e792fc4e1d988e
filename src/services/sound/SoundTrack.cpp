#include <cmath>

#include "core/container/GlobalContext.h"
#include "engine/cutscene/TrackOf.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Global::Sound {

namespace {

struct SoundClip : CutsceneClip {
    std::string FIELD(sound, "", "SoundTypes");

    int playback = ISoundManager::NoPlayback;
};

}  // namespace

/// Sounds of a cutscene, heard from its target. What loops ends with its clip.
class SoundTrack final : public TrackOf<SoundClip> {
    RECORD()

    ISoundManager& Sounds() const { return GlobalContext::Instance(Player().GetWorld()).GetBean<ISoundManager>(); }

    void OnClipStart(SoundClip& clip) override {
        if (Target()) clip.playback = Sounds().Play(clip.sound, *Target());
    }
    void OnClipEnd(SoundClip& clip) override {
        const int playback = std::exchange(clip.playback, ISoundManager::NoPlayback);
        if (Sounds().IsPlaying(playback) && std::isinf(Sounds().GetTimeToEnd(playback))) Sounds().Stop(playback);
    }
};

}  // namespace Vontra::Zan::Global::Sound
