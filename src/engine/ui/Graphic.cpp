/*
 * Colour changes reach Widgets only while the graphic runs; SetAlphaBelow goes through SetColor
 * too, so a graphic that already has that alpha reports nothing.
 */
#include "engine/ui/Graphic.h"

#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"

namespace engine {

void Graphic::SetColor(const Color& value) {
    if (color == value) return;
    color = value;
    LookChanged();
}

void Graphic::LookChanged() {
    if (IsRunning()) GetWidgets().Changed();
}

void SetAlphaBelow(Object& object, float alpha) {
    ForEachComponent<Graphic>(object, Inactive::Included, [&](Graphic& graphic) { graphic.SetAlpha(alpha); });
}

}  // namespace engine
