#include "engine/ui/WidgetInput.h"

#include "engine/input/Pointer.h"
#include "engine/ui/Widgets.h"

namespace engine {

void WidgetInput::Pressed(Pointer& pointer) { widgets.GetPointerEvents().Press(pointer); }

void WidgetInput::Moved(Pointer& pointer) { widgets.GetPointerEvents().Move(pointer); }

void WidgetInput::Released(Pointer& pointer) { widgets.GetPointerEvents().Release(pointer); }

void WidgetInput::Scrolled(Vec2 notches) {}

void WidgetInput::KeyPressed(Key) {}
void WidgetInput::KeyReleased(Key) {}
void WidgetInput::Typed(const std::string&) {}

}  // namespace engine
