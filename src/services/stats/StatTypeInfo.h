#pragma once

#include "engine/math/Curve.h"
#include "services/content/IInfo.h"
#include "services/stats/StatTypes.h"

namespace Vontra::Zan::Common::Stats {

/// What the player is good at. What he wears and holds adds up to a time, and the curve tells the stat's value then.
struct StatTypeInfo final : IInfo {
    RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(descriptionKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");
    Curve FIELD(valueCurve);
    int FIELD(sortWeight);                           ///< in lists
    float FIELD(maxDisplayedValueForWeaponStat, 1);  ///< what fills the bar of a weapon
    bool FIELD(hideStatInShop);

    std::string GetIcon() const override { return icon; }
    // A curve without keys is 0 everywhere.
    float GetMinArg() const { return valueCurve.Keys().empty() ? 0 : valueCurve.Keys().front().time; }
    float GetMaxArg() const { return valueCurve.Keys().empty() ? 0 : valueCurve.Keys().back().time; }
    float GetMaxValue() const { return valueCurve.Keys().empty() ? 0 : valueCurve.Keys().back().value; }
};

}  // namespace Vontra::Zan::Common::Stats
