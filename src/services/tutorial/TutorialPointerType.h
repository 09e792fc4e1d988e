#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Tutorial {

/// How a hint shows what it is about.
ENUM(TutorialPointerType, Default = 0, ForAim = 50, ForMove = 100, ForMoveAndShoot = 150, ForFight = 300,
     ForShoot = 400, ForReload = 450, ForDriving = 500, ForDrivingWithBlackout = 550, ForMinimap = 600,
     ForOpenWeaponSelector = 700, ForGetInOutCar = 800, ForReturnToPlay = 900)

}  // namespace Vontra::Zan::Mission::Tutorial

namespace Vontra {
using Zan::Mission::Tutorial::TutorialPointerType;
}
