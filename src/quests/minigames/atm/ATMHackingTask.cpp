#include "quests/minigames/MiniGameTask.h"
#include "quests/minigames/atm/ATMSettings.h"
#include "quests/minigames/atm/IATMHackingActor.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He hacks the cash machine that stands here.
class ATMHackingTask final : public MiniGameTask<IATMHackingActor, ATMSettings> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
