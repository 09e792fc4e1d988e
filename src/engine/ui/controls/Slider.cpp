#include "engine/ui/controls/Slider.h"

#include <cmath>

#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"

namespace engine {

DEFINE_COMPONENT(Slider)

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    Take(min, max, value);
}

bool Slider::Take(float newMin, float newMax, float newValue) {
    const float before = value;
    min = newMin;
    max = newMax;
    value = Clamp(isWhole ? std::nearbyint(newValue) : newValue, min, engine::Max(min, max));
    if (image) image->SetFillAmount(Share());
    for (Graphic* graphic : GetRect().Parts().graphics) graphic->LookChanged();
    OnValueSet();
    return value != before;
}

void Slider::Set(float newMin, float newMax, float newValue) {
    if (Take(newMin, newMax, newValue)) changed.Raise(*this, value);
}

void Slider::SetSilently(float newValue) { Take(min, max, newValue); }

void Slider::Follow(const Pointer& pointer) {
    const Rect rect = GetRect().Local();
    const float share = (GetRect().PointFromScreen(pointer.position).x - rect.x) / rect.width;
    SetValue(Lerp(min, max, Clamp01(share)));
}

bool Slider::Step(Vec2 direction) {
    if (direction.x == 0 || IsSwitch()) return false;
    SetValue(value + direction.x * (isWhole ? 1 : (max - min) / 10));
    return true;
}

void Slider::OnPressed(Pointer& pointer) {
    Selectable::OnPressed(pointer);
    if (TakesInput() && !IsSwitch()) Follow(pointer);
}

void Slider::OnClick(Pointer& pointer) {
    if (TakesInput() && IsSwitch() && !pointer.dragging) SetValue(value == max ? min : max);
}

void Slider::OnDragPossible(Pointer& pointer) {
    if (!IsSwitch()) pointer.hasThreshold = false;
}

void Slider::OnDrag(Pointer& pointer) {
    if (TakesInput()) Follow(pointer);
}

}  // namespace engine
