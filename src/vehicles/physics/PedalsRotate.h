#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "vehicles/physics/IFixedUpdateProcess.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
struct DriveForce;

/// Turns the crank of a bicycle while someone pedals.
class PedalsRotate final : public Component, public IFixedUpdateProcess {
    COMPONENT()
    float FIELD(RotateFactor, 0.002f);  ///< degrees a step for each revolution a minute

public:
    Ref<CarVehicleParent> Vp;
    const DriveForce* MotorDriveForce = nullptr;
    Quat InitialRotation;
    std::vector<Ref<Object>> PedalsForFreeze;           ///< that stay level
    Ref<Object> TargetTransformForTheFeetRotations;  ///< as this one is

    void FixedUpdateProcess() override;

private:
    float steerDegrees = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
