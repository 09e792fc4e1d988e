#include "quests/rewardui/SingleItemView.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/ui/controls/Button.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Mission::RewardUI {

DEFINE_COMPONENT(SingleItemView)

void SingleItemView::OnCreated() {
    if (Button* const button = FindComponent<Button>(Owner())) button->clicked.Listen(*this, [this] { clicked(); });
}

void SingleItemView::Setup(const ItemViewInfo& info) {
    isPlural = info.IsPlural;
    oldAmount = 0;
    amount = info.Amount;
    itemRewardType = info.ItemRewardType;

    amountLabel->Owner().SetActive(amount > 1);
    const bool isCounted = isPlural && amount > 1 && animationTime > 0;
    animateTime = isCounted ? animationTime : 0;
    ShowAmount(isCounted ? 0 : amount);

    icon->Owner().SetActive(!info.Icon.empty());
    icon->SetDrawing(info.Icon);
    info.IsLocked ? icon->SetColor({0.5f, 0.5f, 0.5f}) : icon->ResetColor();
    lockImage->SetActive(info.IsLocked);

    vipFrame->SetActive(false);
    ToggleIfThere("CommonFrame", !info.IsVipReward);
    ToggleIfThere("HighliterImage", info.IsHighlited);
    if (const Object* const highlight = Owner().Find("HighliterImage")) {
        FindComponent<Image>(*highlight)->SetColor(info.HighliterColor);
    }
    ToggleIfThere("TapToOpenText", false);
    clicked = {};
    if (Button* const button = FindComponent<Button>(Owner())) button->SetInteractable(false);
}

void SingleItemView::TrySetOnClickAction(Action<void()> action) {
    Button* const button = FindComponent<Button>(Owner());
    if (!button) return;
    clicked = std::move(action);
    button->SetInteractable(true);
    ToggleIfThere("TapToOpenText", true);
}

void SingleItemView::DoubleAmount() {
    if (!isPlural) return;
    amount *= 2;
    animateTime = animationTime;
}

void SingleItemView::OnFrame() {
    if (animateTime <= 0) return;
    animateTime -= GetTime().UnscaledDelta();
    const float left = std::clamp(animateTime / animationTime, 0.0f, 1.0f);
    ShowAmount(RoundToInt(Lerp(static_cast<float>(amount), static_cast<float>(oldAmount), left)));
    if (animateTime <= 0) oldAmount = amount;
}

void SingleItemView::ToggleIfThere(const char* part, bool status) const {
    if (Object* const found = Owner().Find(part)) found->SetActive(status);
}

}  // namespace Vontra::Zan::Mission::RewardUI
