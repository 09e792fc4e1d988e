#include "combat/universaldialing/AreaCleaner.h"
#include "quests/minigames/MiniGameTask.h"
#include "quests/minigames/treadmill/ITreadmillActor.h"
#include "quests/minigames/treadmill/TreadmillSettings.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He runs on the treadmill that stands here.
class TrainerTreadmillTask final : public MiniGameTask<ITreadmillActor, TreadmillSettings> {
    COMPONENT()
    Vec3 FIELD(clearCenter, {}, "m, from here");
    float FIELD(clearAreaRadius, 2, "m", {0, 100});

    void BeginMiniGame() override {
        QuestReferences->SpawnCleaner->Clear(Pose().Position() + clearCenter, clearAreaRadius, false);
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
