#pragma once

#include "player/actors/ICurrentActorProcessor.h"
#include "quests/minigames/IMiniGameActor.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Destination.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He has to come here on foot, and then to win a game. To lose it is to lose the quest.
template <class Actor, class GameSettings>
class MiniGameTask : public AbstractTask {
protected:
    /// He is there, and about to play.
    virtual void BeginMiniGame() {}

private:
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});
    bool FIELD(isOverrideSetting);  // else the actor's own hold
    GameSettings FIELD(settings);

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Destination destination;
    bool hasBegun = false;

    void SetUpTask() override {
        hasBegun = false;
        destination.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, Pose().Position(),
                         Pose().Rotation());
    }
    void UpdateProcess() override {
        if (hasBegun) return;
        destination.Update();
        auto* const onFoot = dynamic_cast<IAvailableToMiniGame*>(currentActorProcessor->GetCurrentActor());
        if (!onFoot || !destination.IsPlayerWithin(radiusPointDetect)) return;
        hasBegun = true;
        destination.Hide();
        BeginMiniGame();
        onFoot->LaunchMiniGame<Actor>(isOverrideSetting ? &settings : nullptr);  // the game may be over already
    }
    void FinishMiniGame(bool result, int /*score*/) override {
        destination.Hide();
        if (result) {
            FinishTask();
        } else {
            QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::GameLost);
        }
    }
    void QuestFinished(bool) override { destination.Hide(); }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
