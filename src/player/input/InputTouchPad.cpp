#include "player/input/InputTouchPad.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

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
    // As a speed, since whoever listens multiplies by the frame's time: the same way makes the same turn at any rate.
    const float span = strokeForOne * 60 * Max(GetTime().UnscaledDelta(), 1e-3f);
    RaiseInput(HorizontalType, -way.x / span);
    RaiseInput(VecrticalType, -way.y / span);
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
