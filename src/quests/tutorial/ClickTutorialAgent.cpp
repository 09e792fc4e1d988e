#include <utility>

#include "engine/input/Pointer.h"
#include "engine/ui/events/PointerHandlers.h"
#include "quests/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Global::Tutorial {

/// Used by a press, which ends wherever the finger is by then, or by a click.
class ClickTutorialAgent final : public BaseTutorialAgent, public PressHandler, public ClickHandler {
    COMPONENT()
    bool FIELD(agentProcesedOnClick);

    void OnPressed(Pointer&) override { isPointerDown = true; }
    void OnReleased(Pointer&) override {
        if (std::exchange(isPointerDown, false) && !agentProcesedOnClick) AgentProcesed();
    }
    void OnClick(Pointer&) override {
        if (agentProcesedOnClick) AgentProcesed();
    }

    bool isPointerDown = false;
};

}  // namespace Vontra::Zan::Global::Tutorial
