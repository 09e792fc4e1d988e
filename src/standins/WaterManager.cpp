/*
 * Tells from a single box whether a point is in water and how deep. Depth is measured down from
 * the top of the box, and a point outside it gets a default WaterInteraction.
 */
#include "core/Manager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::StandIns {

/// The pool of the playground is all the water that there is.
class WaterManager final : public Component, public virtual IWaterManager {
    COMPONENT()

    Bounds pool = Bounds::Between({-60, -3.2f, -10}, {-40, -0.25f, 20});
    static constexpr float walkOffset = 0.5f, swimOffset = 1.25f, underwaterOffset = 2, getOutOffset = 1;

    // The checks run from the surface down, so the first that fits wins. With the top at -0.25 the
    // limits are -0.75, -1.5 and -2.25: a point at y = -1 fails the first, passes the second and
    // is Walking.
    WaterInteraction GetWaterInteraction(Vec3 p) const override {
        if (!pool.Contains(p)) return {};
        const float s = pool.High().y;
        if (p.y > s - walkOffset) return {WaterInteractionType::None, s};
        if (p.y > s - swimOffset) return {WaterInteractionType::Walking, s};
        if (p.y > s - underwaterOffset) return {WaterInteractionType::Swiming, s};
        return {WaterInteractionType::Underwater, s};
    }
    bool IsInWater(Vec3 p) const override { return pool.Contains(p); }
    void AddBounds(const Bounds& b) override { pool = b; }
    // For the initial pool this is -0.25 - 1.25 = -1.5, the height where Walking gives way to
    // Swiming.
    float GetWorldOceanLevel() const override { return pool.High().y - swimOffset; }
    float GetOutOffset() const override { return getOutOffset; }
    void ToggleUnderwaterEffect(bool) override {}
};

}  // namespace Vontra::StandIns
