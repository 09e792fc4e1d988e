#pragma once

#include "core/container/Bean.h"
#include "services/items/ItemViewInfo.h"
#include "ui/rewards/RewardCutscene.h"

namespace Vontra::Zan::Global::Rewards {

/// What is written over the scene of a reward.
class IRewardCaptions : public virtual IBean {
public:
    virtual void Repaint(const ItemViewInfo& item, RewardCutsceneViewType viewType, float appearanceDuration) = 0;
    virtual void EndAppearance() = 0;
    /// How he goes on.
    virtual void ToggleButtons(bool nextState, bool acceptState) = 0;
};

}  // namespace Vontra::Zan::Global::Rewards
