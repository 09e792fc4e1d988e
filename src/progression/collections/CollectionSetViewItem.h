#pragma once

#include "engine/ui/layout/Rows.h"
#include "progression/collections/CollectionViewItem.h"

namespace Vontra::Zan::Global::Collection {

/// Collections that belong together, and what all of them bring.
class CollectionSetViewItem final : public Component {
    COMPONENT()

    Ref<Text> PART(titleText);
    Ref<Rows> PART(collectionsPlaceholder);
    Ref<Rows> PART(rewardsPlaceholder);
    Ref<Button> PART(getRewardButton);

public:
    void Repaint(const CollectionSetViewInfo& info, Action<void()> getReward);
    /// The keys begin with its reward, if that waits.
    void TakeFocus();
};

}  // namespace Vontra::Zan::Global::Collection
