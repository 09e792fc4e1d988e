#pragma once

#include <string>
#include <vector>

#include "core/chance/Ranged.h"
#include "services/content/IInfo.h"
#include "services/storage/Reward.h"
#include "world/area/AreaState.h"
#include "world/district/CarForSpawn.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// Something that can happen to the player while no quest runs.
struct BaseRandomEncounterInfo : IInfo {
    DECLARE_RECORD()
    RangedFloat FIELD(chanceToActivate, {}, nullptr, {0, 1});  ///< its part of all throws from 0 to 1
    std::string FIELD(controllerType);                 ///< the class that runs it: a BaseRandomEncounterController
    float FIELD(spawnChance, 0, nullptr, {0, 1});      ///< for each one that comes into the city
    float FIELD(nearPlayerRadius, 40, "m", {0, 1e3});  ///< from there on he is shown to the player
};

struct EncounterSpawnArea {
    std::string FIELD(Area, "None", "Areas");
    Area::AreaState FIELD(State);
};
struct EncounterNPC {
    std::string FIELD(NPCName, "", "NPC");
    bool FIELD(SpawnEverywhere);
    std::vector<EncounterSpawnArea> FIELD(SpawnAreas);  ///< else only there, and then
};

/// Somebody walks there who isn't like others.
struct NPCRandomEncounterInfo final : BaseRandomEncounterInfo {
    DECLARE_RECORD()
    float FIELD(criticalFocusTime, 0.5f, "s", {0, 60});  ///< so long he can be looked at
    std::vector<EncounterNPC> FIELD(npcVariants);
};

struct EncounterCarForSpawn {
    TrafficManager::CarForSpawn FIELD_AS(CarForSpawn, "CarForSpawn");
    std::vector<Reward> FIELD(Rewards);
    float FIELD(ExpReward, 0, nullptr, {0, 1e6});
};

/// Somebody would pay for that car.
struct CarRandomEncounterInfo final : BaseRandomEncounterInfo {
    DECLARE_RECORD()
    std::vector<EncounterCarForSpawn> FIELD(carsVariants);
    std::string FIELD(deliveryQuest, "", "QuestName");  ///< begins as he drives away in it

    std::string Complaint(const IDatabaseManager&) const override {
        return carsVariants.empty() ? "there is no car" : "";
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
