#include "quests/encounters/RandomEncounterInfo.h"

namespace Vontra::Zan::Mission::RandomEncounters {

DEFINE_RECORD(BaseRandomEncounterInfo)
DEFINE_RECORD(NPCRandomEncounterInfo)
DEFINE_RECORD(CarRandomEncounterInfo)

}  // namespace Vontra::Zan::Mission::RandomEncounters
