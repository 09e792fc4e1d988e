#include "player/input/InputButton.h"
#include "player/input/InputTouchPad.h"

namespace Vontra::Zan::Common::Input {

/// The finger that fires also aims.
class InputShootButton final : public InputButton, public DragHandler {
    COMPONENT()

    Ref<InputTouchPad> FIELD(TouchPad);

public:
    InputShootButton() { Type = InputType::Shoot; }

private:
    void OnPressed(Pointer& pointer) override {
        InputButton::OnPressed(pointer);
        if (TouchPad) TouchPad->OnDrag(pointer);
    }
    void OnReleased(Pointer& pointer) override {
        InputButton::OnReleased(pointer);
        if (TouchPad) TouchPad->OnDragEnded(pointer);
    }
    /// Keeps the drag, or it would end the press.
    void OnDrag(Pointer&) override {}
};

}  // namespace Vontra::Zan::Common::Input
