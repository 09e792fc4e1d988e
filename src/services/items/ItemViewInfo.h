#pragma once

#include <functional>
#include <string>

#include "engine/math/Color.h"
#include "engine/objects/Template.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Mission::RewardUI {

/// One thing on a screen of rewards.
struct ItemViewInfo {
    std::string TitleKey;
    std::string Icon;
    std::string RewardTypeIcon;
    int Amount = 0;
    int CurrentCount = 0;  ///< that the player has
    RewardType ItemRewardType{};
    int RewardTier = 0;
    std::string CategoryNameKey;
    bool IsVipReward = false;
    bool IsLocked = false;
    bool IsPlural = false;  ///< the amount is shown
    bool IsHighlited = false;
    Color HighliterColor;
    Template RewardCutscene;
    bool NeedRewardCutscene = false;
    std::function<void()> OnClickAction;  ///< null: nothing happens
    bool CutsceneOnly = false;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
