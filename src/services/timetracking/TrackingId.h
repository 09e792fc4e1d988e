#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "services/preferences/SavedAs.h"

namespace Vontra::Zan::Global::TimeTracking {

/// What is counted of a player's deeds.
ENUM(TrackingId, PlayerDied = 20, Kick = 40, NPCKilled = 50, PoliceNPCKilled = 60, CivilianNPCKilled = 70,
     ArmyNPCKilled = 80, GangsterNPCKilled = 90, AerostatAttached = 100, AerostatTied = 110, PDOMoved = 120,
     PoliceStar1 = 130, PoliceStar2 = 140, PoliceStar3 = 150, PoliceStar4 = 160, PoliceStar5 = 170,
     VehicleDestroyed = 180, PoliceVehicleDestroyed = 185, GotCar = 190, GotTank = 200, GotMoto = 210, GotHeli = 220,
     GotAir = 221, NPCKilledInVehicle = 230, MoneyEarned = 240, MoneySpent = 250, GemsEarned = 260, GemsSpent = 270,
     LvlEarned = 280, SpSpent = 290, FreeGemsMoney = 300, HealUsed = 310, ArmorUsed = 320, RepairKitUsed = 330,
     KnockNPC = 340, AdsBribe = 350, AdsDontDie = 370, AdsDoubleReward = 390, GotBicycle = 400, VIPBribe = 410,
     VIPDontDie = 420, VIPTransportDelivey = 430, VIPReduceTimer = 440)
SAVED_AS(TrackingId, "Vontra.Zan.Global.TimeTracking.TrackingId")

}  // namespace Vontra::Zan::Global::TimeTracking
