#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// {name: "Jump", rect: "BR 32 32 96 96", Shortcut: "Jump", InputButton: "Jump"}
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
    void Raise(bool isDown);

    bool isHeld = false;
};

}  // namespace Vontra::Zan::Common::Input
