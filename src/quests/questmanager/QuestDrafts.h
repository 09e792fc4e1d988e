#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What data says of a quest, without short forms.
struct QuestDraft {
    std::string id;
    Value fields;
};

/// The quests of a line, in its order, from a file such as
/// ```
/// {quests: {
///     "Ghetto/Car": {                           // stands for "Ghetto/Car/Easy" and "Ghetto/Car/Hard"
///         levels: ["Easy", "Hard"],
///         diff: "Ghetto/AllCars",               // the quest of which they are the questParts
///         titleKey: "Ghetto/Car {level}",       // the level's name
///         starThresholds: "Ghetto",             // that area's rewards in `rewards`
///         tasks: [
///             {at: [12, -60, 90, 4], MoveToTask: {}},      // x, z, and as needed heading in degrees and height
///             {StartTimer: {time: {Easy: 60, Hard: 40}}},  // a value for each level
///             {from: "Hard", Police: {}},                  // is there from that level on
///             {Spawn: {men: [{NPCName: "Thug",             // one at each SpawnPosition
///                             places: [[4, 8], {from: "Hard", at: [6, 8]}]}]}},
///         ],
///     },
///     "Olga/Taste": {copies: {"Olga/Pistol": {item: "Pistol1"}, "Olga/Rifle": {item: "Rifle1"}}, ...},
/// }}
/// ```
/// Tasks become one object, a child for each. Throws a DataError for what is no such file.
std::vector<QuestDraft> ReadQuestDrafts(const Value& line, const Value& rewards);

}  // namespace Vontra::Zan::Mission::QuestManager
