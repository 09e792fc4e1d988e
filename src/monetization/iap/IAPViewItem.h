#pragma once

#include "core/numbers/FormatNumber.h"
#include "monetization/iap/BaseIAPViewItem.h"
#include "services/items/Currencies.h"

namespace Vontra::Zan::Global::IAP {

/// A pack of one thing: money, gems or parcels.
class IAPViewItem final : public BaseIAPViewItem {
    COMPONENT()
    Ref<Image> PART(iconImage);
    Ref<Text> PART(rewardCountText);

public:
    void Repaint(const ManagedIAPInfo& info, const std::string& name, Action<void()> buy) {
        const Reward& reward = info.GetRewardList().RewardList[0];
        RepaintOffer(info, name, std::move(buy));
        iconImage->SetDrawing(info.ContentSprite());
        rewardCountText->SetText(FormatNumber(reward.Count));
        rewardCountText->SetIcon(IconOf(reward.RewardName));
    }

private:
    static const char* IconOf(const std::string& currency) {
        if (currency == Currencies::Money) return "icons/cash";
        return currency == Currencies::Gems ? "icons/gem" : "";
    }
};

}  // namespace Vontra::Zan::Global::IAP
