#include "core/Manager.h"
#include "quests/tutorial/ITutorialManager.h"

namespace Vontra::StandIns {

/// Nothing is explained yet: whatever should be is over at once.
class TutorialManager final : public Component, public virtual ITutorialManager {
    COMPONENT()

    bool IsTutorialActive() const override { return false; }
    bool IsTutorialShowing() const override { return false; }
    void RunCustomScenario(const std::string&) override {}
    void StopCurrentScenario() override {}
    bool IsFinalScenarioElement() const override { return true; }
    void SideRelease() override {}
    void StageStarted() override {}
    void ResetStageTime() override {}
    void SkipGameTutorial() override {}
    void CompleteGameTutorial() override {}
    void GiveTutorialRewards() override {}
    void TutorialRewardsReceived() override {}
};

}  // namespace Vontra::StandIns
