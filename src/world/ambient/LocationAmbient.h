#pragma once

#include "services/content/IInfo.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::Ambient {

struct BoundSound {
    std::string FIELD(SoundString, "", "SoundTypes");
    Vec3 FIELD(Min);  ///< m, in the world
    Vec3 FIELD(Max);
};

struct PointSound {
    Vec3 FIELD(Position);
    std::string FIELD(SoundString, "", "SoundTypes");
};

/// What a location sounds like. Its key is the name of the location's scene.
struct LocationAmbient : IInfo {
    RECORD()
    std::vector<BoundSound> FIELD(BoundSoundList);  ///< the first box that holds the player wins
    Asset<CityPlan> FIELD(plan);                    ///< outside of all boxes each quarter has its own sound
    std::vector<PointSound> FIELD(PointSoundList);  ///< where no quarter has one, the nearest point
};

}  // namespace Vontra::Zan::Mission::Ambient

namespace Vontra {
using Zan::Mission::Ambient::LocationAmbient;
}
