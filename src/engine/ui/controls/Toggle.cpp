#include "engine/ui/controls/Toggle.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

void Toggle::SetOn(bool value) {
    if (isOn == value) return;
    isOn = value;
    for (Graphic* graphic : GetRect().Parts().graphics) graphic->LookChanged();
    changed.Raise(*this, value);
}

void Toggle::OnClick(Pointer&) {
    if (TakesInput()) SetOn(!isOn);
}

}  // namespace engine
