#pragma once

#include "engine/base/Tracked.h"
#include "world/water/IWaterManager.h"

namespace Vontra {

/// Water of one box. He wades from 0.5 m on, swims from 1.25 m and is below it from 2 m.
class FakeWaterManager : public Tracked, public virtual IWaterManager {
public:
    Bounds water;
    bool isUnderwaterEffectOn = false;

    WaterInteraction GetWaterInteraction(Vec3 position) const override {
        if (!water.Contains(position)) return {};
        const float surface = water.High().y, depth = surface - position.y;
        const auto type = depth < 0.5f        ? WaterInteractionType::None
                          : depth < SwimDepth ? WaterInteractionType::Walking
                          : depth < 2         ? WaterInteractionType::Swiming
                                              : WaterInteractionType::Underwater;
        return {type, surface};
    }
    bool IsInWater(Vec3 position) const override { return water.Contains(position); }
    void AddBounds(const Bounds& bounds) override { water = bounds; }
    float GetWorldOceanLevel() const override { return water.High().y - SwimDepth; }
    float GetOutOffset() const override { return 1; }
    void ToggleUnderwaterEffect(bool status) override { isUnderwaterEffectOn = status; }

private:
    static constexpr float SwimDepth = 1.25f;
};

}  // namespace Vontra
