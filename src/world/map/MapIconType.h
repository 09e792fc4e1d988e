#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Map {

// clang-format off
/// What is marked on the map.
ENUM(MapIconType, None = 0, UserMark = 1, PlayerIcon = 10, RedDot = 20, PoliceCar = 30, PoliceMan = 31,
     StartQuestPoint = 40, NotBoughtProperty = 50, MyProperty = 51, QuestTarget = 60, QuestLine1 = 70, QuestLine2 = 71,
     QuestLine3 = 72, QuestSpawnedEnemyCar = 100, QuestSpawnedPlayerCar = 101, QuestSpawnedEnemyNPC = 102,
     PlayerHome = 103, HelicopterPlace = 104, TankPlace = 105, PolicePlace = 106, HospitalPlace = 107, PortPlace = 108,
     DeliveredVehicle = 120, Property = 130, MetroStation = 140, BuildingHome = 150, BuildingMascotLab = 151,
     BuildingMascotClothes = 152, BuildingMascotAviation = 153, BuildingMascotMilitary = 154, BuildingMascotGym = 155,
     BuildingMascotArmory = 156, BuildingMascotVehicle = 157, AreaHome = 200, AreaGhetto = 201, AreaDesert = 202,
     AreaElite = 203, AreaBeach = 204, AreaDanger = 205, AreaClaimed = 206, PistolQuest = 300, RifleQuest = 301,
     ShotgunQuest = 302, SMGQuest = 303, CarQuest = 304, MotoQuest = 305, BossQuest = 306, OffroadQuest = 307,
     TryWeaponQuest = 400, MainQuest = 401, EnemyCamp = 500)
// clang-format on

/// How a mark is drawn.
ENUM(MapIconTemplateType, Common = 0, Building = 1, Quest = 2, Area = 3, BuildingHome = 4, Mechanic = 5, Camp = 6)

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using Zan::Mission::Map::MapIconTemplateType;
using Zan::Mission::Map::MapIconType;
}  // namespace Vontra
