#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// {name: "Jump", rect: "BR 32 32 96 96", Shortcut: "Jump", InputButton: "Jump"}
/// However short the press is, at least one physics step sees it.
class InputButton : public InputCaller, public PressHandler {
    COMPONENT()
public:
    void ResetToDefaultState() override;

protected:
    void OnPressed(Pointer& pointer) override;
    void OnReleased(Pointer& pointer) override;

    InputType FIELD(Type);
    bool FIELD(RaiseOnUp, true);  ///< without it the control works only once: its channel never goes back to 0

private:
    bool DisableInStandaloneInputs() const override { return false; }
    void OnFrame() override;
    void Raise(bool isDown);
    bool WasSeen() const { return GetTime().Steps() > stepsBefore; }

    bool isHeld = false, wasLetGo = false;  // both: for the hands it is over, for the game not yet
    int stepsBefore = 0;                    // the press
};

}  // namespace Vontra::Zan::Common::Input
