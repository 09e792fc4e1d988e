#include "vehicles/air/HelicopterUtils.h"

#include "engine/math/Scalar.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr float EnginForceToPitchProportion = 0.1f;

int PlayFrom(ISoundManager& soundManager, const std::string& soundID, const Object& objectTransform) {
    const int playback = soundManager.Play(soundID, objectTransform);
    soundManager.SetParams(playback, 1, 0);
    return playback;
}

}  // namespace

int HelicopterUtils::PlayBladeSound(ISoundManager& soundManager, const std::string& soundID, Object& objectTransform) {
    return PlayFrom(soundManager, soundID, objectTransform);
}

void HelicopterUtils::SoundProcess(ISoundManager& soundManager, int soundID, float engineForce) {
    soundManager.SetPitch(soundID, Clamp(engineForce * EnginForceToPitchProportion, 0.0f, 1.2f));
}

void HelicopterUtils::StopSound(ISoundManager& soundManager, int soundID) { soundManager.Stop(soundID); }

int AircraftUtils::PlayBladeSound(ISoundManager& soundManager, const std::string& soundID, Object& objectTransform) {
    return PlayFrom(soundManager, soundID, objectTransform);
}

void AircraftUtils::SoundProcess(ISoundManager& soundManager, int soundID, float pitch) {
    soundManager.SetPitch(soundID, Clamp(pitch, 0.5f, 1.2f));
}

}  // namespace Vontra::Zan::Mission::Vehicle
