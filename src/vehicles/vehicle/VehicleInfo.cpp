#include "vehicles/vehicle/VehicleInfo.h"

#include <typeinfo>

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

std::string VehicleInfo::Complaint(const IDatabaseManager&) const {
    if (typeid(*this) == typeid(VehicleInfo)) return "nobody can drive it without a type, such as CarInfo";
    if (defaultHealth == 0 && !invulnerable) return "is a wreck from the start: defaultHealth";
    if (!defaultInVehicleNPCAnimator) return "whoever sits in it has no pose: defaultInVehicleNPCAnimator";
    return {};
}

const std::string& VehicleDamageEffectParametrs::GetEffectForHP(float currentHP, float maxHP) const {
    static const std::string none = "None";
    if (EffectType.empty()) return none;
    const int place = TruncateToInt(DamageProcentToEffectCurve.Evaluate(1 - currentHP / maxHP));
    return EffectType[Clamp(place, 0, static_cast<int>(EffectType.size()) - 1)];
}

}  // namespace Vontra::Zan::Mission::Vehicle
