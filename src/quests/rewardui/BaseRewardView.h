#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rows.h"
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
    void OnFocus() override;

protected:
    void PostResolved() override;
    /// Sends the things to where they are counted, hands over what subscribers get, and calls BaseView::Close.
    virtual void TakeRewards(bool vip) = 0;

    Ref<Button> PART(acceptButton);
    std::vector<Ref<SingleItemView>> RewardItemViews;  ///< of all that shows; what only subscribers get comes last
    bool HasVipReward = false;

private:
    void ShowCells(const std::vector<ItemViewInfo>& items);
    void ShowCell(SingleItemView& view, const ItemViewInfo& item);
    void ShowCutscene(const std::vector<ItemViewInfo>& items);

    Ref<Rows> PART(contentHolder);
    Ref<Rows> PART(vipContentHolder);
    Ref<Object> PART(vipScroll);
    Ref<Button> PART(vipButton);

    Inject<IRewardCutsceneView> rewardCutsceneView;

    Action<void()> onClose;
    int openings = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
