#pragma once

#include "engine/audio/SoundPlace.h"
#include "engine/math/Quat.h"

namespace engine {

/// The ears of the player.
class SoundListener {
public:
    SoundPlace place;
    Quat rotation;

protected:
    ~SoundListener() = default;

private:
    friend class Audio;

    /// Listeners that hang on something find their place here, once a frame.
    virtual void Follow(float frameTime) { (void)frameTime; }
};

}  // namespace engine
