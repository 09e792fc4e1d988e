#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Global::Tutorial {

struct TutorialEvent : BaseEvent {};
struct TutorialScenarioEndEvent : TutorialEvent {};
struct TutorialEventParametrs {};

/// Leads a new player through the game.
class ITutorialManager : public virtual IBean, public virtual IEventController<TutorialEvent, TutorialEventParametrs> {
public:
    /// Nothing else asks for his attention meanwhile.
    virtual bool IsTutorialActive() const = 0;
    virtual bool IsTutorialShowing() const = 0;  ///< a hint is on the screen, or the step needs none

    // Hints that lead him through something, step by step.
    virtual void RunCustomScenario(const std::string& name) = 0;
    virtual void StopCurrentScenario() = 0;
    virtual bool IsFinalScenarioElement() const = 0;  ///< it is at its last step, or none runs
    virtual void SideRelease() = 0;                   ///< what the current step has waited for has happened

    // The game's first mission: its stages can be skipped after a while, and so can all of it.
    virtual void StageStarted() = 0;
    virtual void ResetStageTime() = 0;
    virtual void SkipGameTutorial() = 0;
    virtual void CompleteGameTutorial() = 0;
    virtual void GiveTutorialRewards() = 0;      ///< what everybody begins the game with, once
    virtual void TutorialRewardsReceived() = 0;  ///< he has it from elsewhere
};

}  // namespace Vontra::Zan::Global::Tutorial

namespace Vontra {
using namespace Zan::Global::Tutorial;
}
