#include "vehicles/vehicle/VehicleSource.h"

#include "engine/objects/Search.h"
#include "engine/physics/BoxCollider.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleSource::Fit(const Bounds& dimensions) {
    auto* const box = FindComponent<BoxCollider>(Owner());
    if (!box) return;
    box->SetCenter(dimensions.center);
    box->SetSize(dimensions.half * 2);
}

}  // namespace Vontra::Zan::Mission::Vehicle
