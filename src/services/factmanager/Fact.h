#pragma once

#include <string>
#include <variant>

#include "engine/math/Vec3.h"

namespace Vontra::Zan::Common::Weapon {
enum class WeaponType;
}
namespace Vontra::Zan::Mission::Fraction {
enum class FractionType;
}
namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver {
enum class DamageType;
}
namespace Vontra::Zan::Mission::Vehicle {
enum class VehiclePrototype;
}
namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}

namespace Vontra::Zan::Common::FactManager {

using Mission::Fraction::FractionType;
using Mission::UniversalDialing::HitReceiver::DamageType;
using Mission::Vehicle::VehiclePrototype;
using Weapon::WeaponType;

// What happens in the game, for all who count it. Ids are those of the things and people themselves. "By the player"
// includes what the vehicle does that he is in.

/// Someone was hit, or died.
struct HitNPCContainer {
    int ownerID = 0;   ///< who was hit
    int otherID = -1;  ///< who hit him; -1: nobody
    bool npcWasDie = false;
    bool isPlayerKill = false;                  ///< the player hit him
    Vec3 position;                              ///< of who was hit
    FractionType fraction{};                    ///< his, too
    std::string areaName;                       ///< where he belongs
    float currentHP = 0, maximumHP = 0;         ///< after the hit
    WeaponType weaponType{};                    ///< the player's, on foot
    DamageType damageType{};
    bool playerVehicleKill = false;  ///< the player shot him from a vehicle
    bool npcIsCop = false;           ///< told only when the player shot him
    std::string weaponName;          ///< the player's, on foot
    bool inDangerArea = false;
};

/// A vehicle of the road traffic was destroyed.
struct TrafficManagerContainer {
    int vehicleID = 0;
    bool isPlayerKill = false;
    bool isCopVehicle = false;  ///< told only when the player did it
    VehiclePrototype prototype{};
};

/// A car with a driver of his own will was destroyed.
struct VehicleDestroyedContainer {
    bool isPoliceVehicle = false;
    int peopleInCar = 0;  ///< without the one who died of the same hit
    bool byPlayer = false;
    VehiclePrototype prototype{};
};

struct KillPassengerContainer {
    bool byPlayer = false;
    int passengerID = 0;
    bool isCop = false;
};

/// The player has taken the wheel.
struct GetInVehicleContainer {
    std::string vehicleName;
    int vehicleID = 0;
    bool wasStealed = false;  ///< neither delivered to him nor from his garage
    VehiclePrototype vehiclePrototype{};
};

/// An advert was watched to its end, for a reward.
struct RewardADSWatched {};
/// The player ran into someone who fell over.
struct PedestrianKnockedDown {};
/// The player ran into something that stood about.
struct PDOKnockedDown {};

/// Someone was in an explosion. That it hit him is told before.
struct NPCExploded {
    bool byPlayer = false;
    int id = 0;
};

struct QuestFinished {
    std::string questName;
    bool isComplete = false;  ///< else it failed
};

/// Work on a building takes less time now.
struct BuildingSpeedUped {};

/// The police want the player more than before, or less.
struct CopStarsReached {
    int starsCount = 0;
};

/// The player got away from the police.
struct LeftTheCops {};
struct BribeGiven {};
/// An achievement has a new level.
struct GetAchievment {};
/// The player was taken to the hidden shop.
struct FoundHiddenPlace {};
struct ChestOpened {};
struct PickedCollectable {};

struct EnteredInBuilding {
    std::string buildingName;
};

/// The player bought something in the market, or ammunition for it.
struct ItemBought {
    const Items::ShopItemInfo* itemInfo = nullptr;
    int count = 1;  ///< of ammunition the rounds
};

struct HitBossContainer {
    bool hitByPlayer = false;
    std::string weaponName;  ///< the player's
    bool bossWasDie = false;
    float bossHealthPercent = 0;  ///< 1: full; 0 or below when it died
};

struct PlayerDieContainer {
    int playerID = 0;
    int otherID = 0;  ///< who hit him last
    DamageType damageType{};
    bool dieInCar = false;
};

/// A parked car was placed.
struct TrafficCarSpawned {
    int id = 0;
    std::string vehicleName;
};

struct PedestrianSpawned {
    int id = 0;
    std::string pedestrianName;
    bool isGuard = false;
};

using Fact = std::variant<HitNPCContainer, TrafficManagerContainer, VehicleDestroyedContainer, KillPassengerContainer,
                          GetInVehicleContainer, RewardADSWatched, PedestrianKnockedDown, PDOKnockedDown, NPCExploded,
                          QuestFinished, BuildingSpeedUped, CopStarsReached, LeftTheCops, BribeGiven, GetAchievment,
                          FoundHiddenPlace, ChestOpened, PickedCollectable, EnteredInBuilding, ItemBought,
                          HitBossContainer, PlayerDieContainer, TrafficCarSpawned, PedestrianSpawned>;

}  // namespace Vontra::Zan::Common::FactManager

namespace Vontra {
using namespace Zan::Common::FactManager;
}
