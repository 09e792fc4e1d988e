#include "engine/ui/WidgetPart.h"

#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

RectTransform& WidgetPart::Rect() const {
    if (!rect) rect = FindComponent<RectTransform>(Owner());
    if (!rect) rect = &Owner().Add<RectTransform>();
    return *rect;
}

Widgets& WidgetPart::GetWidgets() const { return Rect().GetWidgets(); }

void WidgetPart::OnEnabled() { Rect().PartsChanged(); }
void WidgetPart::OnDisabled() { Rect().PartsChanged(); }

void WidgetPart::LayoutChanged() {
    if (IsRunning()) GetWidgets().GetLayout().Invalidate(Rect());
}

}  // namespace engine
