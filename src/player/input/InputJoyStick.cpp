#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// A stick under one finger: where the player walks to, how he steers.
class InputJoyStick final : public InputCaller, public virtual IPostResolved, public PressHandler, public DragHandler {
    COMPONENT()

    Ref<RectTransform> FIELD(Base);
    Ref<RectTransform> FIELD(Thumb);
    InputType FIELD(Horizontal, InputType::HorizontalMove);
    InputType FIELD(Verticle, InputType::VerticalMove);
    bool FIELD(InvertX);
    bool FIELD(InvertY);
    float FIELD(XDeadZone, 0, "canvas units");
    float FIELD(YDeadZone, 0, "canvas units");
    float FIELD(MovementRange, 100, "canvas units", {1, 1e4});

    const Pointer* finger = nullptr;
    Vec2 restingPlace;

    void PostResolved() override {
        if (Thumb) restingPlace = Thumb->AnchoredPosition();
    }

    void OnPressed(Pointer& pointer) override {
        if (finger) return;
        finger = &pointer;
        Follow();
    }
    void OnDragPossible(Pointer& pointer) override { pointer.hasThreshold = false; }
    void OnDrag(Pointer& pointer) override {
        if (finger == &pointer) Follow();
    }
    void OnReleased(Pointer& pointer) override {
        if (finger == &pointer) ResetToDefaultState();
    }
    void OnDragEnded(Pointer& pointer) override { OnReleased(pointer); }

    void Follow() {
        Vec2 place = Base->PointFromScreen(finger->position) - Base->Local().Center();
        if (place.SquaredLength() > MovementRange * MovementRange) place = place.Normalized() * MovementRange;
        if (Thumb) Thumb->SetAnchoredPosition(restingPlace + place);
        Raise(Share(place.x, XDeadZone), Share(place.y, YDeadZone));
    }
    float Share(float way, float deadZone) const {
        return std::abs(way) <= deadZone ? 0 : Clamp(way / MovementRange, -1.0f, 1.0f);
    }
    void Raise(float x, float y) {
        if (Horizontal != InputType::None) RaiseInput(Horizontal, InvertX ? -x : x);
        if (Verticle != InputType::None) RaiseInput(Verticle, InvertY ? -y : y);
    }

    void ResetToDefaultState() override {
        finger = nullptr;
        if (Thumb) Thumb->SetAnchoredPosition(restingPlace);
        Raise(0, 0);
    }
};

}  // namespace Vontra::Zan::Common::Input
