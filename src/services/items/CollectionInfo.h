#pragma once

#include "services/content/IInfo.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Common::Items {

struct CollectionRewardContainer {
    int FIELD(rewardExp);  ///< experience
    std::vector<Reward> FIELD(rewards);
    std::vector<Reward> FIELD(vipRewards);
};

/// Things to find, and what the player gets for all of them.
struct CollectionInfo : IInfo {
    RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");
    CollectionRewardContainer FIELD(rewardContainer);
    int FIELD(maxCount, 0, nullptr, {0, 1e6});  ///< pieces; 0: any number
    bool FIELD(isRewardForSingle);

    std::string GetIcon() const override { return icon; }
};

struct CollectionInSet {
    std::string FIELD(CollectionName, "", "Collection");
    int FIELD(NeededCount, 1, nullptr, {1, 1e6});
};

/// Is complete when several others are.
struct CollectionSetInfo final : CollectionInfo {
    RECORD()
    std::vector<CollectionInSet> FIELD(collectionsInSet);

    std::string Complaint(const IDatabaseManager&) const override {
        return collectionsInSet.empty() ? "a set needs collectionsInSet" : "";
    }
};

}  // namespace Vontra::Zan::Common::Items
