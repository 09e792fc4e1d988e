#pragma once

#include "combat/fraction/Kindred.h"
#include "core/chance/Ranged.h"
#include "engine/animation/AnimatorController.h"
#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"
#include "vehicles/vehicle/VehicleDamageEffectParametrs.h"
#include "vehicles/vehicle/VehiclePalette.h"
#include "vehicles/vehicle/VehiclePrototype.h"
#include "world/loot/LootInfo.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What someone wears for a seated pose of his own.
struct CustomInVehicleNPCAnimator {
    std::string FIELD(NPCName, "", "NPC");
    AnimatorController FIELD(CustomAnimatorController);
};

/// A kind of vehicle: what it costs, what it can take, and how one sits in it. Its model says the rest.
struct VehicleInfo : ShopItemInfo {
    DECLARE_RECORD()

    std::string FIELD(garageSlot, "GarageSlot/Car", "GarageSlots");
    std::string FIELD(orderCurrencyName, Currencies::Money, "Currency");  ///< of its delivery by air
    int FIELD(orderCurrencyPrice, 0, nullptr, {0, 1e9});
    VehiclePrototype FIELD(prototype, VehiclePrototype::Car);
    Kindred FIELD(kindred, Kindred::None);

    float FIELD(MinSpeedLimit, 0, "km/h", {0, 1000});  ///< of the player without upgrades
    float FIELD(MaxSpeedLimit, 0, "km/h", {0, 1000});  ///< with all of them
    bool FIELD(DamagePlayerByProbability);             ///< some shots at its driver miss him
    float FIELD(powerForPlayer);                       ///< his, while he is in it
    float FIELD(explosionForceMultiplier, 1);
    bool FIELD(HidePlayerHat, true);
    bool FIELD(HidePlayerBackpack, true);
    bool FIELD(hidePlayerModelInVehicle);  ///< and those of all others in it
    bool FIELD(hidePlayerSkateboard, true);
    bool FIELD(IsAbleToJump);
    float FIELD(JumpForce);                                   ///< share of its speed that it leaps up with
    RangedFloat FIELD(interactDotRange, {-1, 1});             ///< how upright it has to be for someone who gets in
    float FIELD(ragdollDelayAfterDeathInVehicle, 1.3f, "s");  ///< until a dead player falls out; 0 or less: never

    bool FIELD(invulnerable);
    int FIELD(defaultHealth, 0, nullptr, {0, 1e9});
    float FIELD(mass, 1000, "kg", {1, 1e6});
    Template FIELD(model);
    Template FIELD(destroyedModel);
    Asset<VehicleDamageEffectParametrs> FIELD(damageEffectParametrs);
    Vec3 FIELD(vehicleDimensions, Vec3::One(), "m");

    // Impacts that throw out who sits in it. 0 or less: none does.
    float FIELD(dropRagdollImpulseThreshold, 0, "N s");
    float FIELD(dropRagdollWithTagImpulseThreshold, 0, "N s");  ///< on a collider that the model names for it
    bool FIELD(dropRagdollNPCIfDie);
    Asset<LootInfo> FIELD(lootInfo);  ///< what is left of it

    std::vector<std::string> FIELD(vehicleColors, {}, "VehicleColorsName");
    VehiclePalette FIELD(ownPalette);  ///< of the player's own: as the shop shows it
    bool FIELD(isNotAnimateSitProcess);
    AnimatorController FIELD(gotoVehiclePlayerAnimator);
    AnimatorController FIELD(inVehiclePlayerAnimator);
    AnimatorController FIELD(defaultInVehicleNPCAnimator);
    std::vector<CustomInVehicleNPCAnimator> FIELD(customInVehicleNPCAnimators);

    bool FIELD(mainGunAvailable);
    bool FIELD(secondGunAvailable);
    std::string FIELD(mainGunWeaponName, "Weapon/Vehicle/GravokMiniGun", "Weapon");
    std::string FIELD(npcGunWeaponName, "", "Weapon");  ///< of the main guns while others drive it; "": the same
    std::string FIELD(secondGunWeaponName, "Weapon/Vehicle/GravokMiniGun", "Weapon");
    bool FIELD(invulnerableNPC);  ///< who sits in it can't be hurt
    bool FIELD(playerCantUseVehicle);
    bool FIELD(ignoreAerostat);  ///< no balloon holds on to it

    /// The person's own if there is one, else that of everybody.
    const AnimatorController& GetInCarNPCAnimator(const std::string& npcName) const;
    const std::string& GetNPCGunWeaponName() const {
        return npcGunWeaponName.empty() ? mainGunWeaponName : npcGunWeaponName;
    }

    RewardType GetRewardType() const override { return RewardType::Vehicle; }
    bool IsPluralReward() const override { return false; }
    bool IsHighlitedReward() const override { return true; }
    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
