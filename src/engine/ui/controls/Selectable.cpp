#include "engine/ui/controls/Selectable.h"

#include "engine/objects/Search.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Panel.h"

namespace engine {

void Selectable::OnEnabled() {
    WidgetPart::OnEnabled();
    panel = FindComponent<Panel>(Owner());
    RefreshLook();
}

void Selectable::OnDisabled() {
    WidgetPart::OnDisabled();
    hovered = pressed = false;
    RefreshLook();
}

bool Selectable::TakesInput() const {
    for (const RectTransform* each = &GetRect(); each && interactable; each = each->Above()) {
        if (each->Parts().group && !each->Parts().group->IsInteractable()) return false;
    }
    return interactable;
}

void Selectable::SetInteractable(bool value) {
    if (interactable == value) return;
    interactable = value;
    RefreshLook();
}

void Selectable::RefreshLook() {
    if (!panel) return;
    const bool takesInput = TakesInput();
    panel->SetDisabled(!takesInput);
    panel->SetHovered(hovered && takesInput);
    panel->SetPressed(pressed && takesInput);
}

void Selectable::TakeFocus() { GetWidgets().GetFocus().BeginWith(this); }

void Selectable::OnPressed(Pointer&) {
    pressed = true;
    RefreshLook();
}

void Selectable::OnReleased(Pointer&) {
    pressed = false;
    RefreshLook();
}

void Selectable::OnHover(bool begins) {
    hovered = begins;
    RefreshLook();
}

}  // namespace engine
