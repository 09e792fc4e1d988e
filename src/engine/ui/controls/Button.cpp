#include "engine/ui/controls/Button.h"

namespace engine {

DEFINE_COMPONENT(Button)

void Button::OnPressed(Pointer& pointer) {
    Selectable::OnPressed(pointer);
    pressed.Raise(*this);
}

void Button::Click() {
    if (IsRunning() && TakesInput()) clicked.Raise(*this);
}

}  // namespace engine
