#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"

namespace engine {

void AudioSource::OnCreated() {
    Audio& world = GetWorld().Get<Audio>();
    if (!group.empty() && !world.GetMixer().HasGroup(group)) throw DataError("the mixer has no group \"" + group + "\"");
    if (!clipName.empty()) SetClip(&world.Clips().Get(clipName));
}

void AudioSource::OnEnabled() { audio = &GetWorld().Get<Audio>(); }

void AudioSource::OnDisabled() {
    Stop();
    audio = nullptr;
}

}  // namespace engine
