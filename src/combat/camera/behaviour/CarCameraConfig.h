#pragma once

#include <string>

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// What is different behind some vehicles: those whose records' names begin with its own.
struct CarCameraConfig {
    std::string FIELD(ConfigName, "DefaultConfig");
    Vec3 FIELD(AdditionalOffset, {}, "m");  ///< y up, z back
    Vec3 FIELD(AdditionalDefaultRotation);  ///< of the way of length 1 along which the camera looks by itself
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
