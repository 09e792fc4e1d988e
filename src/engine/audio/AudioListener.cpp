/*
 * Joins the world's Audio while it is enabled, and copies its object's place and rotation whenever
 * Follow is called.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/Audio.h"
#include "engine/objects/World.h"

namespace engine {

void AudioListener::OnEnabled() { GetWorld().Get<Audio>().Add(*this); }
void AudioListener::OnDisabled() { GetWorld().Get<Audio>().Remove(*this); }

void AudioListener::Follow(float frameTime) {
    place.MoveTo(Pose().Position(), frameTime);
    rotation = Pose().Rotation();
}

}  // namespace engine
