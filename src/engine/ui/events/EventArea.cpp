#include "engine/ui/WidgetPart.h"
#include "engine/ui/controls/WidgetSignal.h"
#include "engine/ui/events/PointerHandlers.h"

namespace engine {

namespace {

/// Hands pointer events to handlers that data names; these may take the Pointer&. It keeps all of them from whatever
/// lies above, drags too: {EventArea: {pressed: "RowPressed", released: "RowReleased"}}
class EventArea final : public WidgetPart, public PressHandler, public ClickHandler, public DragHandler {
    COMPONENT()
    Handler FIELD(clicked);
    Handler FIELD(pressed);
    Handler FIELD(released);
    Handler FIELD(dragBegun);
    Handler FIELD(dragged);
    Handler FIELD(dragEnded);

    void OnPressed(Pointer& pointer) override { Call(pressed, pointer); }
    void OnReleased(Pointer& pointer) override { Call(released, pointer); }
    void OnClick(Pointer& pointer) override { Call(clicked, pointer); }
    void OnDragBegun(Pointer& pointer) override { Call(dragBegun, pointer); }
    void OnDrag(Pointer& pointer) override { Call(dragged, pointer); }
    void OnDragEnded(Pointer& pointer) override { Call(dragEnded, pointer); }
    void Call(const Handler& handler, Pointer& pointer) { handler.Call({*this, {}, &pointer}); }
};

}  // namespace

}  // namespace engine
