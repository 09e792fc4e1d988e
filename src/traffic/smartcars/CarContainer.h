#pragma once

#include "traffic/autopilot/CarAutopilotController.h"
#include "traffic/smartcars/CarBehaviourController.h"
#include "vehicles/owner/VehicleContainer.h"
#include "vehicles/weapon/VehicleWeaponController.h"

namespace Vontra::Zan::Mission::SmartCars {

ENUM(NpcEjectFromCarType, None = 0, GoOut = 1, JumpOut = 2)

/// A car whose driver has a will of his own.
struct CarContainer final : Vehicle::VehicleContainer {
    Ref<IComplexCarPresenter> Car;  ///< the same as Presenter
    std::unique_ptr<CarAutopilotController> Autopilot;
    std::unique_ptr<CarBehaviourController> BehaviourController;
    std::unique_ptr<VehicleWeaponController> WeaponController;  ///< null without guns

    static constexpr float NobodyGetsOut = -1;
    float EjectProgress = NobodyGetsOut;  ///< s since its people began to get out
    NpcEjectFromCarType EjectType = NpcEjectFromCarType::None;

    Vec3 LastProgress;            ///< where it was when it last got on
    double LastProgressTime = 0;  ///< s
};

}  // namespace Vontra::Zan::Mission::SmartCars

namespace Vontra {
using namespace Zan::Mission::SmartCars;
}
