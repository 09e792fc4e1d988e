#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Assets.h"
#include "engine/math/Curve.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What a damaged vehicle smokes and burns with.
struct VehicleDamageEffectParametrs {
    DECLARE_ASSET("damageeffects")

    Curve FIELD(DamageProcentToEffectCurve);                      ///< from the share of lost health to a place in the list
    std::vector<std::string> FIELD(EffectType, {}, "VisualEffect");  ///< "None" for no effect

    /// The first or last effect where the curve leads beyond them.
    const std::string& GetEffectForHP(float currentHP, float maxHP) const;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
