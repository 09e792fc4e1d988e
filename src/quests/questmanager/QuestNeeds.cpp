#include "quests/questmanager/QuestNeeds.h"

#include <algorithm>
#include <array>

#include "engine/data/Value.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

struct Need {
    const char *task, *field;
};

constexpr std::array Needs{
    Need{"AddQuestWeaponTask", "weapons"},
    Need{"AvoidingChaseCarTask", "vehicleName"},
    Need{"AvoidingChaseCarTask", "spawnPosition"},
    Need{"ChaseCarTask", "vehicleName"},
    Need{"ChaseCarTask", "spawnPosition"},
    Need{"ChaseCarTask", "wayPoints"},
    Need{"CollectItemFromCustomNPCTask", "pickupName"},
    Need{"CollectItemFromNPCFactionTask", "pickupName"},
    Need{"CustomScenarioCheckAbilityTask", "AbilityName"},
    Need{"CustomScenarioTask", "CustomScenarioType"},
    Need{"DestroyMoveCarTask", "vehicleName"},
    Need{"DestroyMoveCarTask", "spawnPosition"},
    Need{"DestroyMoveCarTask", "wayPoints"},
    Need{"GetIntoCarTask", "carName"},
    Need{"GuidedShopTask", "itemName"},
    Need{"GuidedShopTask", "buyCustomScenarioType"},
    Need{"GuidedShopTask", "equipCustomScenarioType"},
    Need{"LoadResourceTask", "resourceName"},
    Need{"RunGameModeTask", "modeType"},
    Need{"SelectAreaMapMarkTask", "targetArea"},
    Need{"SelectBuildingMapMarkTask", "targetBuilding"},
    Need{"SetBuildingLevelQuestTask", "buildingName"},
    Need{"SetFailTasksTask", "failTasks"},
    Need{"SkipBuildingTimerQuestTask", "buildingName"},
    Need{"SpawnBossTask", "spawnBosses"},
    Need{"SpawnCustomPrefabTask", "spawnedPrefab"},
    Need{"SpawnCustomPrefabTask", "spawnPosition"},
    Need{"SpawnQuestNPCTask", "spawnsNPC"},
    Need{"SpawnQwestCarTask", "spawnPosition"},
    Need{"StartStopwatchTask", "scoreSettings"},
    Need{"TeleportBossTask", "point"},
    Need{"TeleportPlayerToPositionTask", "teleportPosition"},
    Need{"TimelineTask", "film"},
    Need{"UnlockBuildingQuestTask", "buildingName"},
    Need{"WaitAreaStateTask", "targetArea"},
    Need{"WaitBuildingLevelTask", "targetBuilding"},
};

/// Nobody would be there for the first one: it would wait for ever.
constexpr std::array Beforehand{
    Need{"BringAerostatCarTo", "SpawnQwestCarTask"},
    Need{"CollectItemFromCustomNPCTask", "SpawnQuestNPCTask"},
    Need{"DestroyQuestVehicleTask", "SpawnQwestCarTask"},
    Need{"GetIntoSpawnedCarTask", "SpawnQwestCarTask"},
    Need{"KillBossTask", "SpawnBossTask"},
    Need{"KillQuestNPCTask", "SpawnQuestNPCTask"},
    Need{"WaitAttachAerostatCar", "SpawnQwestCarTask"},
    Need{"WaitAttachAerostatNPC", "SpawnQuestNPCTask"},
    Need{"WaitBossHealthTask", "SpawnBossTask"},
};

/// They happen where they stand.
constexpr std::array Placed{"ATMHackingTask",    "BringAerostatCarTo",  "ClearZoneTask",   "DriveToPointTask",
                            "GetOutToPointTask", "LoadResourceTask",    "LookOnPointTask", "MoveToTask",
                            "SetQuestZoneTask",  "TrainerTreadmillTask"};

bool IsEmpty(const Value* value) {
    if (!value) return true;
    if (const std::string* const text = value->AsText()) return text->empty();
    return value->AsList() && value->AsList()->empty();
}

bool Begins(const Value::List& tasks, const Value& before, const char* kind) {
    return std::any_of(tasks.data(), &before, [&](const Value& each) { return each.Find(kind); });
}

/// They are other tasks of the same quest.
void CheckFailTasks(const Value::List& tasks, const Value& ids, Reader& reader) {
    if (!ids.AsList()) return;
    for (const Value& each : *ids.AsList()) {
        const std::string id = each.AsText() ? *each.AsText() : "";
        const auto isMeant = [&](const Value& task) {
            const Value* const name = task.Find("name");
            return name && name->AsText() && *name->AsText() == id;
        };
        if (std::ranges::none_of(tasks, isMeant)) reader.Mistake(each, "the quest has no task \"" + id + "\"");
    }
}

void CheckSpawns(const Value& spawns, Reader& reader) {
    if (!spawns.AsList()) return;
    for (const Value& each : *spawns.AsList()) {
        for (const char* const field : {"NPCName", "SpawnPosition"}) {
            if (IsEmpty(each.Find(field))) reader.Mistake(each, "somebody has no \"" + std::string(field) + "\"");
        }
    }
}

bool IsForHim(const Value& task, const char* kind, const char* group = "vehicleGroup") {
    const Value* const fields = task.Find(kind);
    const Value* const said = fields ? fields->Find(group) : nullptr;
    return fields && (!said || (said->AsText() && *said->AsText() == "Player"));
}
bool PutsHimIn(const Value& task) {
    const Value* const fields = task.Find("SpawnQwestCarTask");
    const Value* const puts = fields ? fields->Find("putPlayerInCar") : nullptr;
    return (puts && puts->AsBool() && *puts->AsBool()) || task.Find("GetIntoSpawnedCarTask") ||
           task.Find("GetIntoCarTask") || task.Find("RememberPlayerVehicleTask");
}

/// Whoever has to drive somewhere has got a vehicle from a task before, and into it. He leaves it where he has brought
/// it, and may leave it while somebody hunts him.
void CheckVehicles(const Value::List& tasks, Reader& reader) {
    bool isThere = false, sits = false;
    for (const Value& task : tasks) {
        if (IsForHim(task, "ReleaseSpawnedCarTask", "groupForRemove")) isThere = false;
        if (IsForHim(task, "SpawnQwestCarTask") || IsForHim(task, "RememberPlayerVehicleTask")) isThere = true;
        if (IsForHim(task, "GetIntoSpawnedCarTask") && !isThere)
            reader.Mistake(task, "GetIntoSpawnedCarTask comes without a vehicle for him before it");
        sits = sits || PutsHimIn(task);
        for (const char* const kind : {"DriveToPointTask", "GetOutToPointTask"}) {
            if (task.Find(kind) && !sits)
                reader.Mistake(task, std::string(kind) + " comes without a task before it that puts him in a vehicle");
        }
        if (task.Find("GetOutToPointTask") || task.Find("AvoidingChaseCarTask")) sits = false;
    }
}

}  // namespace

void CheckNeeds(const Value& tasks, Reader& reader) {
    const Value* const children = tasks.Find("children");
    if (!children || !children->AsList()) return;
    CheckVehicles(*children->AsList(), reader);
    for (const Value& task : *children->AsList()) {
        for (const auto& [kind, field] : Needs) {
            const Value* const fields = task.Find(kind);
            if (fields && IsEmpty(fields->Find(field)))
                reader.Mistake(*fields, std::string(kind) + " has no \"" + field + "\"");
        }
        for (const auto& [kind, first] : Beforehand) {
            if (task.Find(kind) && !Begins(*children->AsList(), task, first))
                reader.Mistake(task, std::string(kind) + " comes without a " + first + " before it");
        }
        for (const char* const kind : Placed) {
            const Value* const fields = task.Find(kind);
            if (fields && !task.Find("position")) reader.Mistake(*fields, std::string(kind) + " has no place: \"at\"");
        }
        const Value* const ending = task.Find("SetFailTasksTask");
        if (ending && ending->Find("failTasks"))
            CheckFailTasks(*children->AsList(), *ending->Find("failTasks"), reader);
        const Value* const people = task.Find("SpawnQuestNPCTask");
        if (people && people->Find("spawnsNPC")) CheckSpawns(*people->Find("spawnsNPC"), reader);
    }
}

}  // namespace Vontra::Zan::Mission::QuestManager
