#pragma once

#include "engine/base/Tracked.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra {

/// Nothing is explained but what a test says.
struct FakeTutorialManager : Tracked, virtual ITutorialManager {
    bool isActive = false;
    std::string scenario;  ///< that runs

    bool IsTutorialActive() const override { return isActive; }
    bool IsTutorialShowing() const override { return !scenario.empty(); }
    void RunCustomScenario(const std::string& name) override { scenario = name; }
    void StopCurrentScenario() override { scenario.clear(); }
    bool IsFinalScenarioElement() const override { return scenario.empty(); }
    void SideRelease() override { scenario.clear(); }
    void StageStarted() override {}
    void ResetStageTime() override {}
    void SkipGameTutorial() override {}
    void CompleteGameTutorial() override {}
    void GiveTutorialRewards() override {}
    void TutorialRewardsReceived() override {}
};

}  // namespace Vontra
