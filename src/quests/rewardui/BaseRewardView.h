#pragma once

#include "core/pool/IPoolManager.h"
#include "engine/ui/controls/Button.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "quests/rewardui/SingleItemView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// The window of what he has just got: "Screen/RewardWindow". However it closes, he takes all that is in it.
class BaseRewardView : public BaseView {
public:
    ViewType GetViewType() const override { return ViewType::PopUp; }
    using BaseView::Open;
    /// Whatever it still shows he takes before. `newOnClose` is called first of all when he takes these.
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> newOnClose);
    void Close() final { AcceptRewardClick(false); }
    void AcceptRewardClick(bool vip);

protected:
    void PostResolved() override;
    /// Sends the things to where they are counted, hands over what subscribers get, and calls BaseView::Close.
    virtual void TakeRewards(bool vip) = 0;

    Ref<Button> PART(acceptButton);
    std::vector<Ref<SingleItemView>> RewardItemViews;  ///< in the order of the list
    bool HasVipReward = false;

private:
    void AddCell(const ItemViewInfo& item);
    void ShowCutscene(const std::vector<ItemViewInfo>& items);

    Template FIELD(cell);
    Ref<Object> PART(contentHolder);
    Ref<Object> PART(vipContentHolder);
    Ref<Object> PART(vipScroll);
    Ref<Button> PART(vipButton);

    Inject<IPoolManager> poolManager;
    Inject<IRewardCutsceneView> rewardCutsceneView;

    Action<void()> onClose;
    int openings = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
