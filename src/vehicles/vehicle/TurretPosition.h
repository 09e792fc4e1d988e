#pragma once

#include "core/Names.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::Vehicle {

/// How a gun is turned, seen from what carries it.
struct TurretPosition {
    Vec3 TowerStartLocalPosition;
    Quat TowerStartLocalRotation;
    Quat BarrelStartLocalRotation;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
