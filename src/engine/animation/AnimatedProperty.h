#pragma once

#include "engine/animation/PropertyCurve.h"
#include "engine/objects/Component.h"

namespace engine {

/// Something about an object that a clip can move: "position", "rotation" (degrees), "scale", "active" (above a half),
/// or a field of a component, "Image.color".
class AnimatedProperty {
public:
    AnimatedProperty() = default;
    /// False when the object has nothing of that name.
    AnimatedProperty(Object& object, std::string_view name);
    explicit operator bool() const { return kind != Kind::None; }

    PropertyValue Get() const;
    void Set(const PropertyValue& value);

private:
    enum class Kind { None, Position, Rotation, Scale, Active, Field };

    void FindField(std::string_view component, std::string_view field);

    Ref<Object> object;
    Kind kind = Kind::None;
    Ref<Component> component;
    float* numbers = nullptr;  // within the component
    int count = 0;
};

}  // namespace engine
