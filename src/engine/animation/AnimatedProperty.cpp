#include "engine/animation/AnimatedProperty.h"

#include <algorithm>

#include "engine/animation/AnimationListener.h"
#include "engine/math/Color.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

template <class T>
constexpr int FloatsOf = sizeof(T) / sizeof(float);

/// How many floats a field of that type consists of; 0 for what can't be mixed.
int NumbersIn(const Field& field) {
    if (field.type == &TypeOf<float>) return 1;
    if (field.type == &TypeOf<Vec2>) return FloatsOf<Vec2>;
    if (field.type == &TypeOf<Vec3>) return FloatsOf<Vec3>;
    if (field.type == &TypeOf<Color>) return FloatsOf<Color>;
    return 0;
}

PropertyValue ValueOf(Vec3 v) { return {{v.x, v.y, v.z}}; }
Vec3 VectorOf(const PropertyValue& value) { return {value.parts[0], value.parts[1], value.parts[2]}; }

}  // namespace

AnimatedProperty::AnimatedProperty(Object& object, std::string_view name) : object(&object) {
    const size_t dot = name.find('.');
    if (name == "position") {
        kind = Kind::Position;
    } else if (name == "rotation") {
        kind = Kind::Rotation;
    } else if (name == "scale") {
        kind = Kind::Scale;
    } else if (name == "active") {
        kind = Kind::Active;
    } else if (dot != std::string_view::npos) {
        FindField(name.substr(0, dot), name.substr(dot + 1));
    }
}

void AnimatedProperty::FindField(std::string_view componentName, std::string_view fieldName) {
    for (Component* each : object->Components()) {
        if (!each || each->GetClass().Name() != componentName) continue;
        const Field* const field = each->GetClass().GetDescription().Find(fieldName);
        if (!field || !(count = NumbersIn(*field))) return;
        kind = Kind::Field;
        component = each;
        numbers = static_cast<float*>(field->In(dynamic_cast<void*>(each)));
        return;
    }
}

PropertyValue AnimatedProperty::Get() const {
    PropertyValue value;
    if (!object) return value;
    const Transform& pose = object->Pose();
    switch (kind) {
        case Kind::Position:
            return ValueOf(pose.LocalPosition());
        case Kind::Rotation: {
            const Vec3 angles = pose.LocalRotation().EulerAngles();  // the short way from 0, so that they can be mixed
            return ValueOf({DeltaAngle(0, angles.x), DeltaAngle(0, angles.y), DeltaAngle(0, angles.z)});
        }
        case Kind::Scale:
            return ValueOf(pose.LocalScale());
        case Kind::Active:
            value.parts[0] = object->IsActive();
            break;
        case Kind::Field:
            if (component) std::copy_n(numbers, count, value.parts);
            break;
        case Kind::None:
            break;
    }
    return value;
}

void AnimatedProperty::Set(const PropertyValue& value) {
    if (!object) return;
    Transform& pose = object->Pose();
    switch (kind) {
        case Kind::Position:
            return pose.SetLocalPosition(VectorOf(value));
        case Kind::Rotation:
            return pose.SetLocalRotation(Quat::Euler(VectorOf(value)));
        case Kind::Scale:
            return pose.SetLocalScale(VectorOf(value));
        case Kind::Active:
            return object->SetActive(value.parts[0] > 0.5f);
        case Kind::Field:
            if (!component) return;
            std::copy_n(value.parts, count, numbers);
            if (auto* const listener = dynamic_cast<AnimationListener*>(component.Get())) listener->OnFieldAnimated();
            return;
        case Kind::None:
            return;
    }
}

}  // namespace engine
