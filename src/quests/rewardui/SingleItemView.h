#pragma once

#include "core/Names.h"
#include "engine/base/Action.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Mission::RewardUI {

struct ItemViewInfo;

/// One thing that he gets, in a list: "Widgets/RewardCell", or "Widgets/RewardChip" in a row. Its frames, its highlight
/// and its button may be missing.
class SingleItemView final : public Component {
    DECLARE_COMPONENT()
public:
    /// Forgets what a click did.
    void Setup(const ItemViewInfo& info);
    /// Does nothing where it has no button.
    void TrySetOnClickAction(Action<void()> action);
    /// Counts up to it.
    void DoubleAmount();

    const std::string& Icon() const { return icon->DrawingName(); }
    RewardType ItemRewardType() const { return itemRewardType; }
    bool VipReward() const { return vipFrame->IsActive(); }

private:
    void OnCreated() override;
    void OnFrame() override;
    void ShowAmount(int shown) { amountLabel->SetText("+" + std::to_string(shown)); }
    void ToggleIfThere(const char* part, bool status) const;

    Ref<Image> PART(icon);
    Ref<Text> PART(amountLabel);
    Ref<Object> PART(vipFrame);
    Ref<Object> PART(lockImage);
    float FIELD(animationTime, 1, "s");  ///< that an amount takes to be counted up; 0: it doesn't

    bool isPlural = false;
    int oldAmount = 0, amount = 0;
    float animateTime = 0;  // s that are left
    RewardType itemRewardType{};
    Action<void()> clicked;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
