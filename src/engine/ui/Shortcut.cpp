#include "engine/ui/Shortcut.h"

#include "engine/ui/Widgets.h"

namespace engine {

void Shortcut::OnEnabled() {
    WidgetPart::OnEnabled();
    GetWidgets().GetShortcuts().Add(*this);
}

void Shortcut::OnDisabled() {
    WidgetPart::OnDisabled();
    GetWidgets().GetShortcuts().Remove(*this);
}

}  // namespace engine
