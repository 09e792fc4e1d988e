#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "services/items/ItemViewInfo.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::Rewards {

/// Shows the scenes of what he gets, one after the other.
class IRewardCutsceneUIController : public virtual IUIController {
public:
    /// Things that come while others show join them. `onClose`: after the last one of all.
    virtual void ProcessItemsRewards(const std::vector<ItemViewInfo>& items, Action<void()> onClose) = 0;
    /// He has pressed something.
    virtual void GoOn() = 0;
};

}  // namespace Vontra::Zan::Global::Rewards
