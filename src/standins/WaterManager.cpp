#include "core/Manager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::StandIns {

/// There is no water.
class WaterManager final : public Component, public virtual IWaterManager {
    COMPONENT()

    WaterInteraction GetWaterInteraction(Vec3) const override { return {}; }
    bool IsInWater(Vec3) const override { return false; }
    void AddBounds(const Bounds&) override {}
    float GetWorldOceanLevel() const override { return WaterInteraction().waterHeight; }
    float GetOutOffset() const override { return 0; }
    void ToggleUnderwaterEffect(bool) override {}
};

}  // namespace Vontra::StandIns
