#include <algorithm>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"
#include "services/tutorial/BaseTutorialAgent.h"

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
                               WasAnyPressed({Key::MouseLeft, Key::PadRightTrigger, Key::PadA}) || StartsToWalk();
        if (isTouched && IsExpected() && CanBeUsed() && GetTime().Frame() > activationFrame) AgentProcesed();
    }
    bool StartsToWalk() const {
        const Binding& move = GetWorld().Get<Widgets>().GetBindings().Get("Move");
        return WasAnyPressed(move.up) || WasAnyPressed(move.down) || WasAnyPressed(move.left) ||
               WasAnyPressed(move.right);
    }
    bool WasAnyPressed(const std::vector<Key>& keys) const {
        const Input& input = GetWorld().Get<Input>();
        return std::ranges::any_of(keys, [&](Key key) { return input.WasPressed(key); });
    }
};

}  // namespace Vontra::Zan::Mission::Tutorial
