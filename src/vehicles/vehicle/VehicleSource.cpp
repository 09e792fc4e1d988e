#include "vehicles/vehicle/VehicleSource.h"

#include "engine/objects/Search.h"
#include "engine/physics/BoxCollider.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(VehicleSource)

void VehicleSource::Fit(const Bounds& dimensions) {
    auto* const box = FindComponent<BoxCollider>(Owner());
    if (!box) return;
    box->SetCenter(dimensions.center);
    constexpr Vec3 reach(1.8f, 0.3f, 1.8f);  // m, from which someone sees that he could get in
    box->SetSize((dimensions.half + reach) * 2);
}

}  // namespace Vontra::Zan::Mission::Vehicle
