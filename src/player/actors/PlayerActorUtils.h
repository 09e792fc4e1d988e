#pragma once

#include "core/Names.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::Vehicle {
class IVehiclePresenter;
}

namespace Vontra::Zan::Mission::Player {

class IPlayerPresenter;

namespace PlayerActorUtils {
// Both are false without a presenter.
bool TeleportPlayer(IPlayerPresenter* playerPresenter, Vec3 pos, Quat rot);
bool TeleportPlayerVehicle(Vehicle::IVehiclePresenter* vehiclePresenter, Vec3 pos, Quat rot);
/// His collider goes along with his hips, as it has to when he flies, or he stands in it.
void LieOnAir(const IPlayerPresenter& playerPresenter, bool lies);
}  // namespace PlayerActorUtils

}  // namespace Vontra::Zan::Mission::Player
