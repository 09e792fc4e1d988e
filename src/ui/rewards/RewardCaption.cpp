#include "ui/rewards/RewardCaption.h"

#include "core/Manager.h"
#include "core/numbers/FormatNumber.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Rewards {

void RewardCaption::StartShow(const ItemViewInfo& item, float appearanceDuration) {
    duration = appearanceDuration;
    time = 0;
    isAppearing = true;
    ShowItem(item);
    ShowMoment(0);
}

void RewardCaption::OnFrame() {
    if (!isAppearing) return;
    time += GetTime().UnscaledDelta();
    if (time >= duration) return EndAppearance();
    ShowMoment(time / duration);
}

void RewardCaption::EndAppearance() {
    isAppearing = false;
    ShowMoment(1);
}

void RewardCaption::ShowMoment(float share) {
    group->SetAlpha(alphaCurve.Evaluate(share));
    group->Pose().SetLocalScale(Vec3::One() * scaleCurve.Evaluate(share));
}

/// So many more, and how many he has now.
class CountCaption final : public RewardCaption {
    COMPONENT()
    float FIELD(overallIncreaseDelay, 0.35f, "share of the appearance", {0, 1});
    Ref<Image> PART(icon);
    Ref<Text> PART(amount);
    Ref<Text> PART(overall);

    int rewardAmount = 0, overallCount = 0;  // before it came

    void ShowItem(const ItemViewInfo& item) override {
        rewardAmount = item.Amount;
        overallCount = item.CurrentCount - item.Amount;
        icon->SetDrawing(item.Icon);
        amount->SetText("+" + FormatNumber(rewardAmount));
    }
    void ShowMoment(float share) override {
        RewardCaption::ShowMoment(share);
        constexpr float Counted = 0.75f;  // of the appearance: then he can read it
        const float risen = Clamp01((share - overallIncreaseDelay) / Max(Counted - overallIncreaseDelay, 0.01f));
        overall->SetText(FormatNumber(overallCount + RoundToInt(risen * static_cast<float>(rewardAmount))));
    }
};

/// What it is called.
class TitleCaption final : public RewardCaption {
    COMPONENT()
    Inject<ILocalizationManager> localizationManager;
    Ref<Text> PART(itemName);
    Ref<Text> PART(tier);
    Ref<Text> PART(category);

    void ShowItem(const ItemViewInfo& item) override {
        itemName->SetText(localizationManager->Translate(item.TitleKey));
        tier->Owner().SetActive(item.RewardTier > 0);
        tier->SetText("T" + std::to_string(item.RewardTier));
        category->Owner().SetActive(!item.CategoryNameKey.empty());
        category->SetText(localizationManager->Translate(item.CategoryNameKey));
    }
};

}  // namespace Vontra::Zan::Global::Rewards
