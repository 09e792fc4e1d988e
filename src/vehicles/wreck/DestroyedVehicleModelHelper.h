#pragma once

#include "engine/physics/Body.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What a vehicle leaves behind: the same model, burnt out, with parts that come off.
class DestroyedVehicleModelHelper final : public VehicleModelHelper {
    COMPONENT()
public:
    float FIELD(forceOfExplosion, 3, "m/s");  ///< that each loose part flies off with

    /// Everything is in its place again.
    void ResetDetachParts();
    void DetachParts();

private:
    struct LoosePart {
        Ref<Body> partRB;
        Vec3 LocalInitialPosition;
        Quat LocalInitialRotation;
    };

    void Assemble(VehicleAssembly& assembly) override;
    void AddLoosePart(const std::string& model, Vec3 position, float size);

    std::vector<LoosePart> partsForScatterring;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
