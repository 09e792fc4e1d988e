#include "vehicles/vehicle/VehicleInfo.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_ASSET(VehicleDamageEffectParametrs)
DEFINE_RECORD(VehicleInfo)

const AnimatorController& VehicleInfo::GetInCarNPCAnimator(const std::string& npcName) const {
    for (const CustomInVehicleNPCAnimator& each : customInVehicleNPCAnimators) {
        if (each.NPCName == npcName) return each.CustomAnimatorController;
    }
    return defaultInVehicleNPCAnimator;
}

const std::string& VehicleDamageEffectParametrs::GetEffectForHP(float currentHP, float maxHP) const {
    static const std::string none = "None";
    if (EffectType.empty()) return none;
    const int place = TruncateToInt(DamageProcentToEffectCurve.Evaluate(1 - currentHP / maxHP));
    return EffectType[Clamp(place, 0, static_cast<int>(EffectType.size()) - 1)];
}

}  // namespace Vontra::Zan::Mission::Vehicle
