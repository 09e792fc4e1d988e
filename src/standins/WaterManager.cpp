#include <optional>

#include "core/Manager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::StandIns {

/// There is no water but what somebody adds: one box.
class WaterManager final : public Component, public virtual IWaterManager {
    COMPONENT()

    static constexpr float WadeDepth = 0.5f, SwimDepth = 1.25f, DiveDepth = 2, OutOffset = 1;  // m

    std::optional<Bounds> water;

    WaterInteraction GetWaterInteraction(Vec3 position) const override {
        if (!IsInWater(position)) return {};
        const float surface = water->High().y, depth = surface - position.y;
        const auto type = depth < WadeDepth   ? WaterInteractionType::None
                          : depth < SwimDepth ? WaterInteractionType::Walking
                          : depth < DiveDepth ? WaterInteractionType::Swiming
                                              : WaterInteractionType::Underwater;
        return {type, surface};
    }
    bool IsInWater(Vec3 position) const override { return water && water->Contains(position); }
    void AddBounds(const Bounds& bounds) override { water = bounds; }
    float GetWorldOceanLevel() const override {
        return water ? water->High().y - SwimDepth : WaterInteraction().waterHeight;
    }
    float GetOutOffset() const override { return OutOffset; }
    void ToggleUnderwaterEffect(bool) override {}
};

}  // namespace Vontra::StandIns
