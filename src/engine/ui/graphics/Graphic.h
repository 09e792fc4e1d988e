#pragma once

#include <optional>
#include <string>

#include "engine/math/Color.h"
#include "engine/paint/DrawList.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/graphics/Ground.h"

namespace engine {

class Painter;
class StampSet;
struct Drawing;

/// What things are painted for. Whatever was painted for another edition is out of date.
struct Painting {
    StampSet& stamps;
    float scale;  ///< px a canvas unit
    Vec2 rest;    ///< px from a whole one to the rectangle's upper left corner
    unsigned edition;
};

/// Something to be seen in a widget's rectangle. Pointers hit it there unless told otherwise.
class Graphic : public WidgetPart {
    std::string FIELD(color);  ///< as styles.json5 calls it, or "ff8800"; empty or "second": as the ground wants it
    bool FIELD(takesPointer, true);

public:
    /// As it is seen, but for the opacity of groups.
    Color GetColor() const;
    void SetColor(const Color& value);
    /// As the ground and its drawing want it.
    void ResetColor();
    void SetAlpha(float value);
    bool TakesPointer() const { return takesPointer; }
    void SetTakesPointer(bool value) { takesPointer = value; }
    /// From now on it looks different.
    void LookChanged();

    /// Painted anew only if it looks different now.
    const DrawList& Painted(const Ground& ground, const Painting& painting);
    void FindNames() override;

protected:
    /// In canvas units from the rectangle's upper left corner, y pointing down.
    virtual void Paint(Painter& painter, Vec2 size, const Ground& ground) = 0;
    /// Where neither data nor code set one.
    virtual Color ColorOn(const Ground& ground) const { return color == "second" ? ground.second : ground.content; }
    Color ColorNow(const Ground& ground) const;
    /// Items and faces have colours of their own; some icons have a hue where the ground allows it.
    Color ColorOf(const Drawing& drawing, const Ground& ground) const;

    void OnResized() override { LookChanged(); }

private:
    std::optional<Color> own;
    float alpha = 1;  // where it has no colour of its own

    DrawList painted;
    Ground paintedOn;
    Vec2 paintedRest;
    unsigned paintedFor = 0;  // edition; 0: out of date
};

}  // namespace engine
