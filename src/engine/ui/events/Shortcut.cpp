#include "engine/ui/events/Shortcut.h"

#include <algorithm>

#include "engine/data/Value.h"
#include "engine/ui/Widgets.h"

namespace engine {

void Shortcut::OnEnabled() {
    WidgetPart::OnEnabled();
    GetWidgets().GetShortcuts().Add(*this);
}

void Shortcut::FindNames() {
    std::vector<std::string_view> known;
    for (const Binding& each : GetWidgets().GetBindings().controls) known.push_back(each.name);
    if (std::find(known.begin(), known.end(), control) != known.end()) return;
    throw DataError("no control \"" + control + "\" in controls.json5" + DidYouMean(control, known));
}

void Shortcut::OnDisabled() {
    WidgetPart::OnDisabled();
    GetWidgets().GetShortcuts().Remove(*this);
}

}  // namespace engine
