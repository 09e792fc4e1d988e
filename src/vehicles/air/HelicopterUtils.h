#pragma once

#include <string>

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}
namespace Vontra {
using Zan::Global::Sound::ISoundManager;
}

namespace Vontra::Zan::Mission::Vehicle {

/// The sound of rotors.
class HelicopterUtils {
public:
    /// Silent at first. Returns what the others want.
    static int PlayBladeSound(ISoundManager& soundManager, const std::string& soundID, Object& objectTransform);
    static void SoundProcess(ISoundManager& soundManager, int soundID, float engineForce);
    static void StopSound(ISoundManager& soundManager, int soundID);
};

/// The sound of planes.
class AircraftUtils {
public:
    static int PlayBladeSound(ISoundManager& soundManager, const std::string& soundID, Object& objectTransform);
    static void SoundProcess(ISoundManager& soundManager, int soundID, float pitch);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
