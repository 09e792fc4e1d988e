#pragma once

namespace engine {

/// The dark patch round the foot of a model, as the graphics card gets it.
struct ContactData {
    float center[3];  ///< m, on the ground
    float darkness;   ///< 0 to 1
    float along[2];   ///< direction of its x axis: x, z
    float half[2];    ///< m, of the foot
    float width;      ///< m, from the foot to the patch's end
};

}  // namespace engine
