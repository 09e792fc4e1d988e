#pragma once

#include "core/Manager.h"
#include "player/input/IInputManager.h"

namespace Vontra::Zan::Common::Input {

/// A control on the screen: a button, a stick ... Fingers work it, or keys, mouse and gamepad through its Shortcut.
class InputCaller : public Component, public virtual IBean {
public:
    /// As if the player had let go.
    virtual void ResetToDefaultState() {}

protected:
    void RaiseInput(InputType type, float value);
    void RaiseInput(InputType type, bool value);
    /// Whether it rests while something else drives the channels.
    virtual bool DisableInStandaloneInputs() const { return true; }

    void OnDisabled() override { ResetToDefaultState(); }

    float FIELD(Sensitivity);  ///< of all that it tells but plain presses

private:
    bool MayRaise() const { return !DisableInStandaloneInputs() || !inputManager->GetStandaloneInputsStatus(); }

    Inject<IInputManager> inputManager;
};

}  // namespace Vontra::Zan::Common::Input
