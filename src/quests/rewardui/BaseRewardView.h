#pragma once

#include <deque>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "quests/rewardui/SingleItemView.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// The window of what he has just got: "Screen/RewardWindow". However it closes, he takes all that is in it.
class BaseRewardView : public BaseView {
public:
    ViewType GetViewType() const override { return ViewType::PopUp; }
    using BaseView::Open;
    /// They wait until he has taken what it still shows. `onClosed` is called first of all when he takes these.
    /// `reasonKey`: what it is for, if that needs saying.
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClosed, const char* reasonKey = "");
    void OpenExample() override;
    void Close() final { Take(false); }
    void ClosedByBackButton() final;
    void AcceptRewardClick(bool vip);
    void OnFocus() override;

protected:
    void PostResolved() override;
    /// Sends the things to where they are counted, hands over what subscribers get, and calls BaseView::Close.
    virtual void TakeRewards(bool vip) = 0;
    /// Not while something else has the screen for itself.
    virtual bool CanShow() const { return true; }
    void ShowNext();
    /// Now, if nothing waits.
    void OnceLastShows(Action<void()> act);

    Ref<Button> PART(acceptButton);
    std::vector<Ref<SingleItemView>> RewardItemViews;  ///< of all that shows; what only subscribers get comes last
    bool HasVipReward = false;

private:
    struct Gift {
        std::vector<ItemViewInfo> items;
        std::string reasonKey;
        Action<void()> onClosed, onShown;
    };

    void Take(bool vip);
    void ShowCells(const std::vector<ItemViewInfo>& items);
    void ShowCell(SingleItemView& view, const ItemViewInfo& item);
    void ShowCutscene(const std::vector<ItemViewInfo>& items);

    Ref<Text> PART(reason);
    Ref<Rows> PART(contentHolder);
    Ref<Rows> PART(vipContentHolder);
    Ref<Object> PART(vipScroll);
    Ref<Button> PART(vipButton);

    Inject<IRewardCutsceneView> rewardCutsceneView;
    Inject<ILocalizationManager> localizationManager;

    std::deque<Gift> waiting;
    Action<void()> onClose;
    int openings = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
