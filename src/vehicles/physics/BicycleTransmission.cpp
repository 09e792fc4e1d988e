/*
 * Picks a bicycle's gear from the pedals and the speed, after passing on this step's drive.
 */
#include "vehicles/physics/BicycleTransmission.h"

#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

void BicycleTransmission::FixedUpdateProcess() {
    PassDrive(skipNeutral, skidSteerDrive);
    SetOutputDrives(curGearRatio);

    const float pedals = vp->pedalInput;
    if (pedals != 0) {
        currentGear = GetGearIndexByRatio(pedals > 0 ? 2 : -2);
        return;
    }
    // Up to 2 m/s an unpedalled bicycle drops to ratio 0. When faster, 2 becomes 1 and -2 becomes
    // -1, so coasting keeps its direction.
    if (vp->localVelocity.Length() <= 2) currentGear = GetGearIndexByRatio(0);
    const float ratio = gears[currentGear].ratio;
    if (std::abs(ratio) == 2) currentGear = GetGearIndexByRatio(ratio / 2);
}

int BicycleTransmission::GetGearIndexByRatio(float queryRatio) const {
    for (size_t i = 0; i < gears.size(); ++i) {
        if (gears[i].ratio == queryRatio) return static_cast<int>(i);
    }
    // No gear has exactly that ratio.
    return firstGear;
}

}  // namespace Vontra::Zan::Mission::Vehicle
