#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"

namespace engine {

void AudioSource::OnCreated() {
    const Mixer& mixer = GetWorld().Get<Audio>().GetMixer();
    if (!group.empty() && !mixer.HasGroup(group)) throw DataError("the mixer has no group \"" + group + "\"");
}

void AudioSource::OnEnabled() {
    audio = &GetWorld().Get<Audio>();
    place = {Pose().Position(), {}};  // one from a pool has nothing to do with where it was before
}

void AudioSource::OnDisabled() {
    Stop();
    audio = nullptr;
}

}  // namespace engine
