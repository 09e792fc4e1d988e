#pragma once

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "progression/gacha/IGachaManager.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Gacha {

class GachaChance;

/// How likely something is after so many draws without it. A new game begins at 100.
struct CurveRandom {
    Curve FIELD(randomCurve);
    float FIELD(progressRiseStep, 1);
};

/// One of these, any number of times.
struct RandomRepeatableReward {
    std::vector<GachaRewards> FIELD(rewardContainers);
};

/// Comes once in a lifetime.
struct BoxItem {
    GachaRewards FIELD_AS(reward, "Reward");
    std::string FIELD(itemId, "", "GachaBoxItem");
};

struct BoxContainer {
    CurveRandom FIELD_AS(curveRandom, "CurveRandom");
    std::vector<BoxItem> FIELD(Items);
};

struct GachaBox {
    std::vector<BoxContainer> FIELD(BoxContainersByPriority);          ///< the best first
    RandomRepeatableReward FIELD(EndOrNotProceedBoxRepeatableReward);  ///< when none of these comes
};

/// What is in the boxes from a certain level of a seller on, beside what the slices before have.
struct GachaBoxSlice {
    std::string FIELD(mechanicsName, "", "Mechanics");  ///< empty: from the beginning
    int FIELD(requiredLevel);
    RandomRepeatableReward FIELD(defaultReward);  ///< in each box
    GachaBox FIELD(coolRewardBox);                ///< in some of them, too
};

/// Something to draw from.
struct GachaInfo : IInfo {
    DECLARE_RECORD()
    virtual std::optional<GachaRewards> Draw(GachaChance& chance) const = 0;
};

/// All or nothing.
struct SimpleGachaInfo final : GachaInfo {
    RECORD()
    CurveRandom FIELD(curveRandom);
    GachaRewards FIELD(rewardContainer);

    std::optional<GachaRewards> Draw(GachaChance& chance) const override;
};

/// Always something, and now and then one thing more that never comes again.
struct BoxGachaInfo final : GachaInfo {
    RECORD()
    std::vector<GachaBoxSlice> FIELD(SlicesInUnlockOrder);
    CurveRandom FIELD(coolRewardCurveRandom);

    std::optional<GachaRewards> Draw(GachaChance& chance) const override;
    std::string Complaint(const IDatabaseManager& others) const override;

private:
    /// Those that he has reached; the first one that he hasn't ends them.
    std::vector<const GachaBoxSlice*> UnlockedSlices(const GachaChance& chance) const;
    GachaRewards DrawCoolReward(const std::vector<const GachaBoxSlice*>& slices, GachaChance& chance) const;
};

}  // namespace Vontra::Zan::Global::Gacha
