#include <algorithm>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "quests/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Mission::Tutorial {

/// Used by a touch of whatever he likes; while the mouse turns the view, by its button or the gamepad's trigger, and by
/// the keys that he walks with. One touch ends one hint.
class ClickAnywhereTutorialAgent final : public BaseTutorialAgent {
    COMPONENT()

    int activationFrame = 0;

    void ActivateAgent() override {
        BaseTutorialAgent::ActivateAgent();
        activationFrame = GetTime().Frame();
    }
    void OnFrame() override {
        const Input& input = GetWorld().Get<Input>();
        const bool isTouched = input.PrimaryWasPressed() ||
                               std::ranges::any_of(std::initializer_list{Key::MouseLeft, Key::PadRightTrigger,
                                                                         Key::PadA, Key::W, Key::A, Key::S, Key::D},
                                                   [&](Key key) { return input.WasPressed(key); });
        if (isTouched && IsExpected() && CanBeUsed() && GetTime().Frame() > activationFrame) AgentProcesed();
    }
};

}  // namespace Vontra::Zan::Mission::Tutorial
