#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "services/items/ItemViewInfo.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// What he has just got, over the game, which waits.
class IGameRewardView : public virtual IView {
public:
    using IView::Open;
    /// Nothing opens for no items. `onClose`: once he has taken them.
    virtual void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) = 0;

    // What an advert doubles.
    virtual void OnceLastShows(Action<void()> act) = 0;  ///< what was opened last may wait for what is open
    virtual void ToggleAdsButton(bool show) = 0;
    virtual void DoubleCurrentReward() = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
