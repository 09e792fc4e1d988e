#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/WidgetSignal.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Level.h"

namespace engine {

/// A value between two others. With a Bar in its rectangle it is a progress bar, with a thumb too a slider, with a
/// Switch one of two positions.
class Slider : public Selectable, public ClickHandler, public DragHandler, public Level {
    DECLARE_COMPONENT()
    float FIELD(min, 0);
    float FIELD(max, 1);
    float FIELD(value, 0);
    bool FIELD(isWhole, false);  ///< no fractions
    Ref<Image> FIELD(image);     ///< is filled as far as the value says

public:
    WidgetSignal<float> FIELD(changed);  ///< by the player or by code

    float Min() const { return min; }
    float Max() const { return max; }
    float Value() const { return value; }
    void SetMin(float newMin) { Set(newMin, max, value); }
    void SetMax(float newMax) { Set(min, newMax, value); }
    void SetValue(float newValue) { Set(min, max, newValue); }
    /// Tells nobody.
    void SetSilently(float newValue);
    float Share() const override { return max > min ? (value - min) / (max - min) : 0; }

    bool Step(Vec2 direction) override;
    bool IsClicked() const override { return IsSwitch(); }
    void OnPressed(Pointer& pointer) override;
    void OnClick(Pointer& pointer) override;
    void OnDragPossible(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;

protected:
    void OnEnabled() override;
    /// After each call that sets the value or its limits.
    virtual void OnValueSet() {}

private:
    bool Take(float newMin, float newMax, float newValue);
    void Set(float newMin, float newMax, float newValue);
    bool IsSwitch() const { return isWhole && max - min == 1; }
    void Follow(const Pointer& pointer);
};

}  // namespace engine
