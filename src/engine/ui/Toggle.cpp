#include "engine/ui/Toggle.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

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
