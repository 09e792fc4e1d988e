#include "engine/ui/WidgetPart.h"

#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

RectTransform& WidgetPart::GetRect() const {
    if (!rect) rect = FindComponent<RectTransform>(Owner());
    if (!rect) rect = &Owner().Add<RectTransform>();
    return *rect;
}

Widgets& WidgetPart::GetWidgets() const { return GetRect().GetWidgets(); }

void WidgetPart::OnEnabled() {
    GetRect().PartsChanged();
    FindNames();
}
void WidgetPart::OnDisabled() { GetRect().PartsChanged(); }

void WidgetPart::LayoutChanged() {
    if (IsRunning()) GetWidgets().GetLayout().Invalidate(GetRect());
}

void WidgetPart::Animate() {
    if (IsRunning()) GetWidgets().Animate(*this);
}

}  // namespace engine
