#pragma once

#include "vehicles/physics/GearboxTransmission.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Its gears 2, 1, 0, -1 and -2 stand for pedalling, rolling, standing, rolling back and pedalling back.
class BicycleTransmission final : public GearboxTransmission {
    COMPONENT()
public:
    void FixedUpdateProcess() override;

private:
    int GetGearIndexByRatio(float queryRatio) const;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
