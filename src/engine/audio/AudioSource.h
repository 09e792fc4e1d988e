#pragma once

#include "engine/audio/SoundPlayer.h"
#include "engine/objects/Component.h"

namespace engine {

/// Plays sounds where its object is. It falls silent when the object is deactivated.
class AudioSource final : public Component, public SoundPlayer {
    COMPONENT()

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Follow(float frameTime) override { place.MoveTo(Pose().Position(), frameTime); }
};

}  // namespace engine
