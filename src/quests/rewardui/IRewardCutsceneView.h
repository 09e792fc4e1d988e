#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "services/items/ItemViewInfo.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// Shows what he gets, one thing after the other, each in a scene of its own. It lies over the game and over the menu.
class IRewardCutsceneView : public virtual IView {
public:
    using IView::Open;
    /// `onClose`: after the last scene, never before this returns.
    virtual void Open(const ItemViewInfo& itemViewInfo, Action<void()> onClose) = 0;
    virtual void Open(const std::vector<ItemViewInfo>& itemViewInfos, Action<void()> onClose) = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
