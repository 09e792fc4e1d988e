#pragma once

#include "engine/animation/AnimatorController.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Common::Parachute {

/// Each may be missing.
struct ParachuteSoundConfig {
    std::string FIELD(OpenSoundID, "", "SoundTypes");  ///< also when it closes
    std::string FIELD(AmbientSound, "", "SoundTypes");
    std::string FIELD(EngineSound, "", "SoundTypes");
};

/// Worn on the back. How well he steers with it is the stat "Stat/Ability/Glide".
struct ParachuteInfo final : Items::ClothesInfo {
    RECORD()
    ParachuteSoundConfig FIELD(soundConfig);
    AnimatorController FIELD(animatorController);       ///< of its model
    float FIELD(rotationOffset, 2.5f, "m", {0.1, 20});  ///< from his feet up to the point about which he swings
};

}  // namespace Vontra::Zan::Common::Parachute

namespace Vontra {
using namespace Zan::Common::Parachute;
}
