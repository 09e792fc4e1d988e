#include "player/input/InputTouchPad.h"

namespace Vontra::Zan::Common::Input {

void InputTouchPad::OnDrag(Pointer& pointer) {
    if (finger) return;
    finger = &pointer;
    lastPosition = pointer.pressPosition;
}

void InputTouchPad::OnFrame() {
    if (!finger) return;
    const Vec2 way = finger->position - lastPosition;
    lastPosition = finger->position;
    RaiseInput(HorizontalType, -way.x / strokeForOne);
    RaiseInput(VecrticalType, -way.y / strokeForOne);
}

void InputTouchPad::OnDragEnded(Pointer& pointer) {
    if (finger == &pointer) ResetToDefaultState();
}

void InputTouchPad::ResetToDefaultState() {
    if (!finger) return;
    finger = nullptr;
    RaiseInput(HorizontalType, 0.0f);
    RaiseInput(VecrticalType, 0.0f);
}

void InputTouchPad::RaisePress(float value) {
    if (downAndUpInputType != InputType::None) RaiseInput(downAndUpInputType, value);
}

}  // namespace Vontra::Zan::Common::Input
