#include "player/input/InputButton.h"

#include <utility>

#include "engine/objects/Time.h"

namespace Vontra::Zan::Common::Input {

void InputButton::OnPressed(Pointer&) {
    if (wasLetGo) InputButton::ResetToDefaultState();
    isHeld = true;
    stepsBefore = GetTime().Steps();
    Raise(true);
}

void InputButton::OnReleased(Pointer&) {
    wasLetGo = isHeld;
    if (WasSeen()) InputButton::ResetToDefaultState();
}

void InputButton::OnFrame() {
    if (wasLetGo && WasSeen()) InputButton::ResetToDefaultState();
}

void InputButton::ResetToDefaultState() {
    wasLetGo = false;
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
