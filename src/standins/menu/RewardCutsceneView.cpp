#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There are no such scenes yet. It never calls back: a window with one thing in it would close as it opens.
class RewardCutsceneView final : public BaseView, public virtual IRewardCutsceneView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::PopUp; }
    using BaseView::Open;
    void Open(const ItemViewInfo&, Action<void()>) override {}
    void Open(const std::vector<ItemViewInfo>&, Action<void()>) override {}
};

}  // namespace Vontra::StandIns
