#pragma once

#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Brings someone to his place as long as that quest can begin.
struct ActorQuestDependency {
    std::string FIELD(QuestName, "", "QuestName");
    bool FIELD(SpawnIfQuestStarted);  ///< and while it runs
    bool FIELD(HideInCutscenes);      ///< except in its cutscenes
};

/// Someone of a quest, and where he waits.
struct QuestActorSpawn {
    std::string FIELD(NPCName, "", "NPC");
    Spot FIELD(at);
    std::vector<ActorQuestDependency> FIELD(QuestDependencies);
};

/// All of a mission. Dialogs know them by their places in it.
struct QuestActorList {
    static constexpr const char* Folder = "quests/actors";
    std::vector<QuestActorSpawn> FIELD(actors);
};

}  // namespace Vontra::Zan::Mission::QuestManager
