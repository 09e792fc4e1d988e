#pragma once

#include "core/Manager.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Mission::Water {

ENUM(WaterObjectType, TopWater = 0, UnderWater = 1)

/// What is only to be seen from one side of the surface.
struct WaterObject {
    WaterObjectType FIELD(Type);
    Ref<Object> FIELD(object);
};

/// Where the water of a location is: on one of its root objects, or with each pool of a part of the city that comes and
/// goes. Its upper faces are the surface.
class WaterHelper final : public Component {
    COMPONENT()
    std::vector<Ref<Object>> FIELD(
        helpers);  ///< a cube of 1 m each, with the object's place and scale; none: all children
    std::vector<WaterObject> FIELD(waterObjects);

public:
    std::vector<Bounds> GetBoxes() const {
        std::vector<Bounds> boxes;
        const auto add = [&](const Object& marker) {
            boxes.push_back(Bounds{{}, Vec3::One() / 2}.Moved(marker.Pose().ToWorld()));
        };
        for (const Ref<Object>& marker : helpers) {
            if (marker) add(*marker);
        }
        if (!helpers.empty()) return boxes;
        for (const Object* child : Owner().Children()) add(*child);
        return boxes;
    }
    const std::vector<WaterObject>& GetWaterObjects() const { return waterObjects; }
};

}  // namespace Vontra::Zan::Mission::Water

namespace Vontra {
using namespace Zan::Mission::Water;
}
