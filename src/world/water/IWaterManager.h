#pragma once

#include <limits>

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Mission::Water {

ENUM(WaterInteractionType, None = 0, Walking = 1, Swiming = 2, Underwater = 3)

struct WaterInteraction {
    WaterInteractionType type = WaterInteractionType::None;
    float waterHeight = std::numeric_limits<float>::lowest();  ///< of the surface; lowest: there is no water
    bool IsDeep() const { return type == WaterInteractionType::Swiming || type == WaterInteractionType::Underwater; }
};

class IWaterManager : public virtual IBean {
public:
    /// What the water does to someone who stands there.
    virtual WaterInteraction GetWaterInteraction(Vec3 position) const = 0;
    virtual bool IsInWater(Vec3 position) const = 0;
    virtual void AddBounds(const Bounds& bounds) = 0;
    virtual float GetWorldOceanLevel() const = 0;  ///< that a swimmer keeps to; lowest: there is no water
    virtual float GetOutOffset() const = 0;        ///< m, above which a swimmer can climb out
    virtual void ToggleUnderwaterEffect(bool status) = 0;
};

}  // namespace Vontra::Zan::Mission::Water

namespace Vontra {
using namespace Zan::Mission::Water;
}
