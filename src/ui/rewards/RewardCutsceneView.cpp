#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/panelmanager/Screen.h"
#include "ui/rewards/IRewardCaptions.h"
#include "ui/rewards/IRewardCutsceneUIController.h"
#include "ui/rewards/RewardCaption.h"

namespace Vontra::Zan::Global::Rewards {

/// Lies over the scene of what he has just got. No panel manager knows it, since all that they know is hidden.
class RewardCutsceneView final : public BaseView, public virtual IRewardCutsceneView, public virtual IRewardCaptions {
    COMPONENT()

    Inject<IRewardCutsceneUIController> controller;

    Ref<RewardCaption> FIELD(countChange);
    Ref<RewardCaption> FIELD(forWeapon);
    Ref<Object> PART(nextButton);
    Ref<Object> PART(acceptButton);

    Ref<RewardCaption> currentCaption;  // null: the scene says all itself

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }

    void Open() override {
        Show(true);
        controller->OnOpen();
    }
    void Close() override {
        Show(false);
        controller->OnClose();
        currentCaption = {};
    }
    void Open(const ItemViewInfo& item, Action<void()> onClose) override {
        Open(std::vector{item}, std::move(onClose));
    }
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) override {
        controller->ProcessItemsRewards(items, std::move(onClose));
        Open();
    }

    void Repaint(const ItemViewInfo& item, RewardCutsceneViewType viewType, float appearanceDuration) override {
        currentCaption = {};
        if (!item.CutsceneOnly)
            currentCaption = viewType == RewardCutsceneViewType::ForWeapon ? forWeapon : countChange;
        for (const Ref<RewardCaption>& each : {countChange, forWeapon}) {
            each->Owner().SetActive(each.Get() == currentCaption.Get());
        }
        if (currentCaption) currentCaption->StartShow(item, appearanceDuration);
    }
    void EndAppearance() override {
        if (currentCaption) currentCaption->EndAppearance();
    }
    void ToggleButtons(bool nextState, bool acceptState) override {
        nextButton->SetActive(nextState);
        acceptButton->SetActive(acceptState);
    }
    void HANDLER(Pressed)() { controller->GoOn(); }
};

}  // namespace Vontra::Zan::Global::Rewards
