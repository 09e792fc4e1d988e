#pragma once

#include "core/Names.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::Vehicle {
class IVehiclePresenter;
}

namespace Vontra::Zan::Mission::Player {

class IPlayerPresenter;

/// Both are false without a presenter.
namespace PlayerActorUtils {
bool TeleportPlayer(IPlayerPresenter* playerPresenter, Vec3 pos, Quat rot);
bool TeleportPlayerVehicle(Vehicle::IVehiclePresenter* vehiclePresenter, Vec3 pos, Quat rot);
}  // namespace PlayerActorUtils

}  // namespace Vontra::Zan::Mission::Player
