#include "progression/gacha/GachaChance.h"

namespace Vontra::Zan::Global::Gacha {

bool GachaChance::Roll(const CurveRandom& curve, const std::string& key) {
    const float progress = preferences.LoadValue<float>(key).value_or(100);
    const bool hasCome = curve.randomCurve.Evaluate(progress) >= random.Share();
    preferences.SaveValue(key, hasCome ? 0 : progress + curve.progressRiseStep);
    return hasCome;
}

}  // namespace Vontra::Zan::Global::Gacha
