#pragma once

#include "engine/math/Color.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

/// Something to be seen in a widget's rectangle. Pointers hit it there unless told otherwise.
class Graphic : public WidgetPart {
    Color FIELD(color);
    bool FIELD(takesPointer, true);

public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }
    bool TakesPointer() const { return takesPointer; }
    void SetTakesPointer(bool value) { takesPointer = value; }

protected:
    /// From now on it looks different.
    void LookChanged();
};

/// Of all graphics on the object and below it, hidden ones too.
void SetAlphaBelow(Object& object, float alpha);

}  // namespace engine
