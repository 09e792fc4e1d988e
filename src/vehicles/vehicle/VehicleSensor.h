#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A box beside or before a car in which its driver notices obstacles.
class VehicleSensor final : public Component {
    COMPONENT()
    LayerMask FIELD(obstacles);

public:
    void SetStartCenterAndSize(Vec3 center, Vec3 size);
    /// Makes it longer to the front.
    void SetZExpand(float expand) { longer = expand; }
    Box Space() const;  ///< that it watches now
    /// Whether something solid is in it, other than the car. To find out takes a while.
    bool IsBlocked() const;

private:
    Vec3 startSize, startCenter;
    float longer = 0;  // m
    const Queries* queries = nullptr;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
