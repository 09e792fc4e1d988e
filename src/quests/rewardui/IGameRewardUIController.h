#pragma once

#include <vector>

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::Storage {
struct Reward;
}

namespace Vontra::Zan::Mission::RewardUI {

/// Offers what a quest has paid once more, for an advert.
class IGameRewardUIController : public virtual IUIController {
public:
    virtual void DoubleRewardClick() = 0;
    /// In the window that was opened last.
    virtual void SetRewardForDouble(const std::vector<Global::Storage::Reward>& rewardsForDouble) = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
