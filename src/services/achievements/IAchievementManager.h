/*
 * Defines the kinds of deed that can be counted and the interface through which the game reports
 * them. A caller passes a type and an amount to SendEvent, while those who want news of progress
 * listen through the event controller base and get the icon with the event. The numbers start
 * afresh at each written value and run on by one, so TheftVehicle is 100 and DestroyCars 101. A
 * name put into the middle of a run therefore shifts those behind it, and a renamed one no longer
 * matches what a save holds.
 */
#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Achievements {

/// What achievements are given for. Saves hold these names.
// clang-format off
ENUM(AchievementType, None = -1,
     KillPeople = 0, RunOverNPC, KillDriverOrPassenger, KillPeopleWithGun, KillPeopleWithExplosion,
     KillPeopleWithMeleeWeapon, KillPeopleHandToHand, KillCops, Headshot, KillGhettoGangsters, KillBeachGangsters,
     KillEliteGangsters, KillDesertGangsters, KillBosses,
     TheftVehicle = 100, DestroyCars, DestroyPoliceVehicles, DestroyPoliceHelicopters,
     LevelUp = 200, FullSkill, CompleteQuest, LootChest, CompleteDailyTasks, ClaimAreas, BuildBuildings,
     UpgradeBuildings, CollectProfitsFromBuildings, CollectBrawlPoints, UpgradeWeapon,
     ResetPoliceRate = 300, GetPoliceStars,
     Walking = 400, Driving, Swimming, FreeFall, DriveCar, DriveMoto, DriveTank, DrivePlane, DriveHelicopter, FlyInCar,
     FlyInMoto, UseJumper,
     SecretPlaceUFO = 450, SecretPlaceCreepyHouse, SecretPlaceCubeCave, SecretPlaceDroidWarehouse, SecretPlaceFireCamp,
     SecretPlaceSeaAltar,
     Jumping = 500, KnockDownPillars, KnockDownTrashCans, KnockDownFences, KickNPC, KickPillars, kickTrashCans,
     KickFences,
     UseMedKit = 600, UseArmorKit, UseRepairKit, ShootGun, ShootProjectile, UseKickAbility, UseRopeAbility,
     UseParachute, UseAerostat,
     SpendMoney = 700, SpendGems, BuyWeapon, BuyClothes, BuyVehicles, BuyAbilities, BuyConsumables, BuyAmmo, SpendSP,
     OpenArmoryMechanic = 800, OpenAviationMechanic, OpenClothesMechanic, OpenGymMechanic, OpenLabMechanic,
     OpenMilitaryMechanic, OpenVehicleMechanic,
     Drown = 850, BlowYourSelfUp, CrashToGround, BeingShotInCar, ExplodeInCar, CrashToGroundWithParachute, BeHitByCar,
     DrownCar, DrownPlane, DrownTank, FallOffAMotorcycle, GetInCar, GetInPlane, GetInTank, NewbieCarThief, DiscoRider,
     Lollipop, SelfieAddict, WeHaveCookies, PunchBoss)
// clang-format on

struct AchievementEvent : BaseEvent {};
struct AchievementUpgradeEvent : AchievementEvent {};  ///< the player has reached another level of one
// One parameter type serves the base event and those derived from it, because the controller below
// is declared with this pair.
struct AchievementEventParametrs {
    std::string Icon;
};

// Both bases are virtual, so an implementation that reaches one of them along several paths still
// holds it once.
class IAchievementManager : public virtual IBean,
                            public virtual IEventController<AchievementEvent, AchievementEventParametrs> {
public:
    /// Distances count in metres.
    virtual void SendEvent(AchievementType type, float count) = 0;
};

}  // namespace Vontra::Zan::Global::Achievements

namespace Vontra {
using namespace Zan::Global::Achievements;
}
