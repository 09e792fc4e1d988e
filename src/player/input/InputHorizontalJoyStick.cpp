#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// A stick that only goes from side to side, such as a steering wheel.
class InputHorizontalJoyStick final : public InputCaller, public PressHandler, public DragHandler {
    COMPONENT()

    Ref<RectTransform> FIELD(Base);
    Ref<RectTransform> FIELD(Thumb);
    InputType FIELD(Horizontal, InputType::HorizontalMove);
    bool FIELD(InvertX);
    float FIELD(MovementRange, 100, "canvas units", {1, 1e4});

    void OnPressed(Pointer& pointer) override { OnDrag(pointer); }
    void OnDragPossible(Pointer& pointer) override { pointer.hasThreshold = false; }
    void OnReleased(Pointer&) override { ResetToDefaultState(); }
    void OnDragEnded(Pointer&) override { ResetToDefaultState(); }

    void OnDrag(Pointer& pointer) override {
        const float way = Base->PointFromScreen(pointer.position).x - Base->Local().Center().x;
        Place(Clamp(way, -MovementRange, MovementRange));
    }
    void ResetToDefaultState() override { Place(0); }

    void Place(float x) {
        if (Thumb) Thumb->SetAnchoredPosition({x, 0});
        RaiseInput(Horizontal, (InvertX ? -x : x) / MovementRange);
    }
};

}  // namespace Vontra::Zan::Common::Input
