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

    Ref<ISoundManager> sounds;  // may go before the cutscene, as the program ends

    void OnPlay() override { sounds = &GlobalContext::Instance(Player().GetWorld()).GetBean<ISoundManager>(); }
    void OnClipStart(SoundClip& clip) override {
        if (Target()) clip.playback = sounds->Play(clip.sound, *Target());
    }
    void OnClipEnd(SoundClip& clip) override {
        const int playback = std::exchange(clip.playback, ISoundManager::NoPlayback);
        if (sounds && sounds->IsPlaying(playback) && std::isinf(sounds->GetTimeToEnd(playback))) sounds->Stop(playback);
    }
};

}  // namespace Vontra::Zan::Global::Sound
