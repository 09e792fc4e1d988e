#pragma once

#include "engine/audio/SoundListener.h"
#include "engine/objects/Component.h"

namespace engine {

/// The player hears from where its object is. Of several, the one that was enabled last counts.
class AudioListener final : public Component, public SoundListener {
    COMPONENT()

    void OnEnabled() override;
    void OnDisabled() override;
    void Follow(float frameTime) override;
};

}  // namespace engine
