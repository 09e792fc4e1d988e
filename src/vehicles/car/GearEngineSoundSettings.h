#pragma once

#include <string>

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Curve.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What the engine sounds like in one gear.
struct GearEngineSoundSettings {
    float FIELD(PitchMin, 0.45f, nullptr, {0, 10});
    float FIELD(PitchMax, 1.55f, nullptr, {0, 10});
    float FIELD(PitchChangeSpeed, 7, "1/s");
    /// From the engine's revolutions to a place between the two, both from 0 to 1. It changes gear at 0.6.
    Curve FIELD(PitchCurve, Curve::Linear({{0, 0}, {0.6f, 1}}));
    std::string FIELD(Sound, "", "SoundTypes");
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
