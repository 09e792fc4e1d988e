#include "progression/gacha/GachaInfo.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "progression/gacha/GachaChance.h"

namespace Vontra::Zan::Global::Gacha {

DEFINE_RECORD(GachaInfo)

std::optional<GachaRewards> SimpleGachaInfo::Draw(GachaChance& chance) const {
    if (!chance.Roll(curveRandom, "CRP_" + GetName())) return {};
    return rewardContainer;
}

std::vector<const GachaBoxSlice*> BoxGachaInfo::UnlockedSlices(const GachaChance& chance) const {
    std::vector<const GachaBoxSlice*> slices;
    for (const GachaBoxSlice& slice : SlicesInUnlockOrder) {
        if (chance.IsLocked(slice)) break;
        slices.push_back(&slice);
    }
    if (slices.empty()) throw std::runtime_error("No unlocked box slices");
    return slices;
}

std::optional<GachaRewards> BoxGachaInfo::Draw(GachaChance& chance) const {
    const auto slices = UnlockedSlices(chance);
    GachaRewards rewards = chance.PickFrom(slices.back()->defaultReward);
    if (chance.Roll(coolRewardCurveRandom, "CRCRP_" + GetName())) {
        const GachaRewards cool = DrawCoolReward(slices, chance);
        rewards.Rewards.insert(rewards.Rewards.end(), cool.Rewards.begin(), cool.Rewards.end());
        rewards.VIPRewards.insert(rewards.VIPRewards.end(), cool.VIPRewards.begin(), cool.VIPRewards.end());
    }
    return rewards;
}

/// The items of all slices lie together; how likely they are the last slice says that has such ones.
GachaRewards BoxGachaInfo::DrawCoolReward(const std::vector<const GachaBoxSlice*>& slices, GachaChance& chance) const {
    size_t levels = 0;
    for (const auto* slice : slices) levels = std::max(levels, slice->coolRewardBox.BoxContainersByPriority.size());
    for (size_t level = 0; level < levels; ++level) {
        const CurveRandom* curve = nullptr;
        std::vector<const BoxItem*> items;
        for (const GachaBoxSlice* slice : slices) {
            const auto& containers = slice->coolRewardBox.BoxContainersByPriority;
            if (level >= containers.size()) continue;
            curve = &containers[level].curveRandom;
            for (const BoxItem& item : containers[level].Items) {
                if (!chance.WasGiven(item)) items.push_back(&item);
            }
        }
        if (items.empty() || !chance.Roll(*curve, GetName() + std::to_string(level))) continue;
        const BoxItem& item = *chance.PickFrom(items);
        chance.SetGiven(item);
        return item.reward;
    }
    return chance.PickFrom(slices.back()->coolRewardBox.EndOrNotProceedBoxRepeatableReward);
}

std::string BoxGachaInfo::Complaint(const IDatabaseManager&) const {
    if (SlicesInUnlockOrder.empty()) return "it has no SlicesInUnlockOrder";
    if (!SlicesInUnlockOrder[0].mechanicsName.empty()) return "the first slice must not wait for a seller";
    std::set<std::string> items;
    for (const GachaBoxSlice& slice : SlicesInUnlockOrder) {
        if (slice.defaultReward.rewardContainers.empty()) return "a slice has no defaultReward";
        const GachaBox& box = slice.coolRewardBox;
        if (box.EndOrNotProceedBoxRepeatableReward.rewardContainers.empty()) return "a box has no end reward";
        for (const BoxContainer& container : box.BoxContainersByPriority) {
            for (const BoxItem& item : container.Items) {
                if (!items.insert(item.itemId).second) return item.itemId + " is in it twice";
            }
        }
    }
    return {};
}

}  // namespace Vontra::Zan::Global::Gacha
