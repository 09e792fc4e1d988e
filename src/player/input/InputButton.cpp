#include "player/input/InputButton.h"

#include <utility>

namespace Vontra::Zan::Common::Input {

void InputButton::OnPressed(Pointer&) {
    isHeld = true;
    Raise(true);
}

void InputButton::OnReleased(Pointer&) { InputButton::ResetToDefaultState(); }

void InputButton::ResetToDefaultState() {
    if (std::exchange(isHeld, false) && RaiseOnUp) Raise(false);
}

void InputButton::Raise(bool isDown) {
    if (Sensitivity != 0) {
        RaiseInput(Type, isDown ? 1.0f : 0.0f);
    } else {
        RaiseInput(Type, isDown);
    }
}

}  // namespace Vontra::Zan::Common::Input
