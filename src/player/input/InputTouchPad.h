#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// Whoever strokes it looks round: each frame it tells the way of the finger, or of the mouse.
class InputTouchPad final : public InputCaller, public PressHandler, public DragHandler {
    COMPONENT()
public:
    void ResetToDefaultState() override;

    void OnPressed(Pointer&) override { RaisePress(1); }
    void OnReleased(Pointer&) override { RaisePress(0); }
    void OnDragPossible(Pointer& pointer) override { pointer.hasThreshold = false; }
    void OnDrag(Pointer& pointer) override;
    void OnDragEnded(Pointer& pointer) override;

private:
    void OnFrame() override;
    void RaisePress(float value);
    bool DisableInStandaloneInputs() const override { return !activeInStandalone; }

    InputType FIELD(HorizontalType, InputType::Horizontal);
    InputType FIELD(VecrticalType, InputType::Vertical);
    InputType FIELD(downAndUpInputType, InputType::None);
    bool FIELD(activeInStandalone);
    float FIELD(strokeForOne, 2000, "px",
                {1, 1e6});  ///< whatever the window's size: a large one would swallow slow strokes

    const Pointer* finger = nullptr;
    Vec2 lastPosition;
};

}  // namespace Vontra::Zan::Common::Input
