/*
 * Setters that do nothing for an unchanged value and otherwise pass the change on: alpha to
 * Widgets while the group runs, interactability straight to the controls on and below its object.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

DEFINE_COMPONENT(CanvasGroup)
DEFINE_COMPONENT(Mask)

void CanvasGroup::SetAlpha(float value) {
    if (alpha == value) return;
    alpha = value;
    if (IsRunning()) GetWidgets().Changed();
}

void CanvasGroup::SetInteractable(bool value) {
    if (interactable == value) return;
    interactable = value;
    ForEachComponent<Selectable>(Owner(), Inactive::Skipped, [](Selectable& each) { each.RefreshLook(); });
}

void CanvasGroup::OnFieldAnimated() { GetWidgets().Changed(); }

}  // namespace engine
