#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

void InputCaller::RaiseInput(InputType type, float value) {
    if (MayRaise()) inputManager->RaiseInputEvent(type, Sensitivity * value);
}

void InputCaller::RaiseInput(InputType type, bool value) {
    if (MayRaise()) inputManager->RaiseLogicalInputEvent(type, value);
}

}  // namespace Vontra::Zan::Common::Input
