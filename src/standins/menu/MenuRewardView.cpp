#include "quests/rewardui/IMenuRewardView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There is no such window yet: he has taken everything at once.
class MenuRewardView final : public BaseView, public virtual IMenuRewardView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::PopUp; }
    using BaseView::Open;
    void Open(const std::vector<ItemViewInfo>&, Action<void()> onClose) override { onClose(); }
};

}  // namespace Vontra::StandIns
