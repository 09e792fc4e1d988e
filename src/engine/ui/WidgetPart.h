#pragma once

#include "engine/math/Vec2.h"
#include "engine/objects/Component.h"

namespace engine {

class RectTransform;
class Widgets;

enum class Axis { Horizontal, Vertical };

inline float Along(Axis axis, const Vec2& vector) { return axis == Axis::Horizontal ? vector.x : vector.y; }
inline float& Along(Axis axis, Vec2& vector) { return axis == Axis::Horizontal ? vector.x : vector.y; }

/// How long a widget wants to be along one axis.
struct Extent {
    float smallest = 0, preferred = 0;
    float flexible = 0;  ///< its share, beside others', of the space that is left
};

enum class Arranges { Nothing, Itself, Children };

/// A component that takes part in the layout of its object's rectangle.
class WidgetPart : public Component {
public:
    /// Made when the object has none.
    RectTransform& GetRect() const;
    Widgets& GetWidgets() const;

    /// Enlarges `extent` to what this needs. When heights are asked for, widths are final.
    virtual void Measure(Axis, Extent&) {}
    virtual Arranges WhatItArranges() const { return Arranges::Nothing; }
    /// Sets the length of its own rectangle, or places the children, along one axis; widths come first.
    virtual void Arrange(Axis) {}
    /// After it and all below it were arranged along that axis.
    virtual void OnArranged(Axis) {}
    virtual void OnResized() {}
    /// Looks up what data calls by name; throws a DataError when there is no such thing. Also while it is hidden.
    virtual void FindNames() {}
    /// Once a frame after Animate, also while the game is paused, until it answers that it is done.
    virtual bool Advance(float) { return false; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    /// From now on Measure or Arrange give another result.
    void LayoutChanged();
    void Animate();

private:
    mutable RectTransform* rect = nullptr;
};

}  // namespace engine
