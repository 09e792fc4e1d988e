#pragma once

#include <functional>
#include <string>

namespace Vontra::Zan::Global::Market::ItemDetails {

/// What an item does for the player. The texts are in his language.
struct HolderStatInfo {
    std::string StatIcon, StatName, StatDescription;
    float CurrentValue = 0, MaxValue = 0;
    float UpgradedValue = 0;  ///< with the next level, or with the item, which may be less; 0: nothing would change
    std::string TimeText;     ///< "{0} s": the values are speeds, and what he reads is the time that it takes
};

/// Shows what a stat means, until something else is done; then the action is called.
using DescriptionShower = std::function<void(const std::string& text, std::function<void()> onClose)>;

}  // namespace Vontra::Zan::Global::Market::ItemDetails
