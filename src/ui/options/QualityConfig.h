#pragma once

#include <string>

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Global::Quality {

/// A choice between a better and a quicker picture.
struct QualityConfig {
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(analyticKey);
    int FIELD(engineQualitySettingsIndex, 1);  ///< 0: the sun casts no shadows
    int FIELD(maxShaderLOD, 900);              ///< below 700: edges keep their steps
    float FIELD(screenSizeScale, 1, nullptr, {0.1f, 1});
    float FIELD(farClipPlane, 1500, "m", {100, 10000});
    int FIELD(maxParkingCarCount, 32, nullptr, {0, 200});
    bool FIELD(enabledBloom, true);
    bool FIELD(isAvailableWithLowMemory, true);
};

}  // namespace Vontra::Zan::Global::Quality
