/*
 * Answers for a sound manager that plays nothing: Play and CrossfadeTo return NoPlayback, and the
 * queries agree that nothing plays and no time is left.
 */
#pragma once

#include "services/sound/ISoundManager.h"

namespace Vontra {

/// Nothing is heard. Tests that listen override `Play`.
struct FakeSoundManager : virtual ISoundManager {
    using ISoundManager::Play;

    void PlayOneShotUI(const std::string&) override {}
    // An override named Play would hide the base's other overloads of that name; the using
    // declaration above keeps them callable.
    int Play(const std::string&, Vec3, const Object*, float) override { return NoPlayback; }
    int CrossfadeTo(int, const std::string&, float) override { return NoPlayback; }
    bool IsPlaying(int) const override { return false; }
    float GetTimeToEnd(int) const override { return 0; }
    float GetDistanceToPoint(int, Vec3) const override { return 0; }
    void Stop(int) override {}
    void SetPitch(int, float) override {}
    void SetVolume(int, float) override {}
    void SetSpatialBlend(int, float) override {}
    void SetTarget(int, const Object*) override {}
    void SetPause(ISoundPauseChanger&, bool) override {}
    void SetCustomAudioListener(AudioListener*) override {}
    void SetDefaultAudioListener(AudioListener*) override {}
    void ResetToDefaultAudioListener() override {}
};

}  // namespace Vontra
