#include <list>

#include "player/input/IInputManager.h"
#include "services/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Mission::Tutorial {

namespace {

/// How long the player has held one control, all in all.
struct InputTracker : Tracked {
    explicit InputTracker(InputType type) : inputType(type) {}

    void SetValue(float value) { currentValue = value; }

    const InputType inputType;
    float currentHoldTime = 0;  // s
    float currentValue = 0;
};

}  // namespace

/// Used once the player has held the controls for a while: he has seen what they do.
class InputTutorialAgent final : public BaseTutorialAgent {
    COMPONENT()
    std::vector<InputType> FIELD(trackedInputs);
    float FIELD(trackTime, 1, "s", {0, 60});
    bool FIELD(waitOnlyOneInput);  // one of them is enough

    Inject<IInputManager> inputManager;

    std::list<InputTracker> trackers;  // of what he still has to hold

    void ActivateAgent() override {
        BaseTutorialAgent::ActivateAgent();
        for (const InputType input : trackedInputs) {
            InputTracker& tracker = trackers.emplace_back(input);
            inputManager->SubscribeToInputEvent(input, On<&InputTracker::SetValue>(&tracker));
        }
    }
    void DisableAgent() override {
        BaseTutorialAgent::DisableAgent();
        while (!trackers.empty()) Forget(trackers.begin());
    }
    void Forget(std::list<InputTracker>::iterator tracker) {
        inputManager->UnsubscribeFromInputEvent(tracker->inputType, On<&InputTracker::SetValue>(&*tracker));
        trackers.erase(tracker);
    }
    void OnFrame() override {
        if (!IsExpected()) return;
        bool hasPassed = false;
        for (auto next = trackers.begin(); next != trackers.end();) {
            const auto tracker = next++;
            if (tracker->currentValue != 0) tracker->currentHoldTime += GetTime().Delta();
            if (tracker->currentValue == 0 || tracker->currentHoldTime < trackTime) continue;
            Forget(tracker);
            hasPassed = true;
        }
        if (hasPassed && (trackers.empty() || waitOnlyOneInput)) AgentProcesed();
    }
};

}  // namespace Vontra::Zan::Mission::Tutorial
