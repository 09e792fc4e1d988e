#pragma once

#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::Collection {

/// What a card shows.
struct CollectionViewInfo {
    std::string Title;
    std::string Icon;
    int CurrentCount = 0;
    int MaxCount = 0;  ///< 0: there is no end
    bool IsRewardReady = false;
};

struct CollectionSetViewInfo {
    CollectionViewInfo MainInfo;
    std::vector<CollectionViewInfo> InfoCollectionsInSet;
    std::vector<ItemViewInfo> Rewards;
};

}  // namespace Vontra::Zan::Global::Collection
