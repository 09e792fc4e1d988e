#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Camera {

/// How the picture is shaken.
ENUM(CameraEffect, None = 0,
     Hit = 100,  // for half a second
     Run = 200)  // until another one comes

}  // namespace Vontra::Zan::Mission::Camera

namespace Vontra {
using namespace Zan::Mission::Camera;
}
