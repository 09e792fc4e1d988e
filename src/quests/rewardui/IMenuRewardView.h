#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "services/items/ItemViewInfo.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// What he has just got, in the menu.
class IMenuRewardView : public virtual IView {
public:
    using IView::Open;
    /// Nothing opens for no items. `onClose`: once he has taken them.
    virtual void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) = 0;
    /// The same for what he doesn't expect: `reasonKey` says where it comes from.
    virtual void OpenWithReason(const char* /*reasonKey*/, const std::vector<ItemViewInfo>& items) { Open(items, {}); }
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
