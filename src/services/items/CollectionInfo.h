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
    int FIELD(maxCount, 1, nullptr, {0, 1e6});  ///< pieces
    bool FIELD(isRewardForSingle);

    std::string GetIcon() const override { return icon; }
};

struct CollectionInSet {
    std::string FIELD(CollectionName, "", "Collection");
    int FIELD(NeededCount, 1);
};

/// Is complete when several others are.
struct CollectionSetInfo final : CollectionInfo {
    RECORD()
    std::vector<CollectionInSet> FIELD(collectionsInSet);
};

}  // namespace Vontra::Zan::Common::Items
