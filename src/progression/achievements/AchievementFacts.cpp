#include "combat/universaldialing/DamageType.h"
#include "combat/weapon/WeaponType.h"
#include "core/Manager.h"
#include "movement/parachute/ParachuteInfo.h"
#include "player/slots/ISlotsManager.h"
#include "progression/achievements/IAchievementProgress.h"
#include "services/factmanager/IFactManager.h"
#include "services/items/ClothesInfo.h"
#include "vehicles/vehicle/VehiclePrototype.h"

namespace Vontra::Zan::Global::Achievements {

/// Which facts count for which achievements. All others are sent by those who know of them.
class AchievementFacts final : public Component, public virtual IFactReceiver {
    COMPONENT()

    static constexpr const char* WeaponMeleeFist = "Weapon/Melee/Fist";

    Inject<IAchievementManager> achievementManager;
    Inject<IAchievementProgress> achievementProgress;
    Inject<ISlotsManager> slotsManager;

    void ReceiveEvent(const Fact& fact) override {
        std::visit([this](const auto& each) { Count(each); }, fact);
    }
    template <class Other>
    void Count(const Other&) {}

    void Add(AchievementType type) { achievementManager->SendEvent(type, 1); }
    void AddIf(bool isSo, AchievementType type) {
        if (isSo) Add(type);
    }

    void Count(const HitNPCContainer& hit) {
        if (!hit.npcWasDie || !hit.isPlayerKill) return;
        Add(AchievementType::KillPeople);
        AddIf(hit.npcIsCop, AchievementType::KillCops);
        if (hit.playerVehicleKill) {
            AddIf(hit.damageType == DamageType::Collision, AchievementType::RunOverNPC);
        } else {
            CountWeapon(hit.weaponType, hit.weaponName);
        }
        AddIf(hit.areaName == "Ghetto", AchievementType::KillGhettoGangsters);
        AddIf(hit.areaName == "Beach", AchievementType::KillBeachGangsters);
        AddIf(hit.areaName == "Elite", AchievementType::KillEliteGangsters);
        AddIf(hit.areaName == "Desert", AchievementType::KillDesertGangsters);
    }
    void CountWeapon(WeaponType type, const std::string& name) {
        AddIf(type == WeaponType::Range, AchievementType::KillPeopleWithGun);
        AddIf(type == WeaponType::Projectile, AchievementType::KillPeopleWithExplosion);
        if (type != WeaponType::Melee) return;
        if (name == WeaponMeleeFist) return Add(AchievementType::KillPeopleHandToHand);
        Add(AchievementType::KillPeopleWithMeleeWeapon);
        if (HasSpecificItems(AchievementType::Lollipop, name)) return Add(AchievementType::Lollipop);
        AddIf(HasSpecificItems(AchievementType::SelfieAddict, name), AchievementType::SelfieAddict);
    }

    void Count(const TrafficManagerContainer& vehicle) {
        if (vehicle.isPlayerKill) CountVehicle(vehicle.prototype, vehicle.isCopVehicle);
    }
    void Count(const VehicleDestroyedContainer& vehicle) {
        CountVehicle(vehicle.prototype, vehicle.isPoliceVehicle);
        for (int i = 0; i < vehicle.peopleInCar; ++i) CountPassenger(vehicle.isPoliceVehicle);
    }
    void Count(const KillPassengerContainer& passenger) {
        if (passenger.byPlayer) CountPassenger(passenger.isCop);
    }
    void CountVehicle(VehiclePrototype prototype, bool isPolice) {
        AddIf(prototype == VehiclePrototype::Car, AchievementType::DestroyCars);
        AddIf(isPolice, AchievementType::DestroyPoliceVehicles);
    }
    void CountPassenger(bool isCop) {
        Add(AchievementType::KillPeople);
        Add(AchievementType::KillDriverOrPassenger);
        AddIf(isCop, AchievementType::KillCops);
    }

    void Count(const GetInVehicleContainer& vehicle) {
        switch (vehicle.vehiclePrototype) {
            case VehiclePrototype::Car:
                Add(AchievementType::GetInCar);
                return AddIf(vehicle.wasStealed, AchievementType::NewbieCarThief);
            case VehiclePrototype::Moto:
                return AddIf(HasSpecificItems(AchievementType::DiscoRider, {}), AchievementType::DiscoRider);
            case VehiclePrototype::Tank:
                return Add(AchievementType::GetInTank);
            case VehiclePrototype::Aircraft:
                return Add(AchievementType::GetInPlane);
            case VehiclePrototype::Heli:
            case VehiclePrototype::Bicycle:
                return;
        }
    }

    void Count(const HitBossContainer& boss) {
        if (!boss.hitByPlayer) return;
        AddIf(boss.weaponName == WeaponMeleeFist, AchievementType::PunchBoss);
        AddIf(boss.bossWasDie, AchievementType::KillBosses);
    }

    void Count(const PlayerDieContainer& death) {
        AddIf(death.damageType == DamageType::Bullet && death.dieInCar, AchievementType::BeingShotInCar);
        AddIf(death.damageType == DamageType::Water, AchievementType::Drown);
        const bool isSimple = death.damageType == DamageType::Simple;
        const bool isExplosion = isSimple || death.damageType == DamageType::Fire;  // rockets burn, too
        if (death.otherID == death.playerID) return AddIf(isExplosion, AchievementType::BlowYourSelfUp);
        if (!isSimple || death.otherID != -1) return;
        Add(AchievementType::CrashToGround);
        const bool hasParachute =
            dynamic_cast<const ParachuteInfo*>(slotsManager->GetClothInSlot(ClothesSlot::BackPack));
        AddIf(hasParachute, AchievementType::CrashToGroundWithParachute);
    }

    bool HasSpecificItems(AchievementType type, const std::string& weaponName) const {
        const BaseAchievement* const achievement = achievementProgress->FindAchievement(type);
        return achievement && std::ranges::all_of(achievement->GetInfo().speficItemNames, [&](const auto& item) {
                   return item.isActiveWeapon ? item.itemName == weaponName
                                              : slotsManager->IsItemEquipped(item.itemName);
               });
    }
};

}  // namespace Vontra::Zan::Global::Achievements
