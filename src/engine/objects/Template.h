#pragma once

#include <string>

#include "engine/data/Type.h"
#include "engine/math/Matrix.h"

namespace engine {

class Component;
class Object;
class Scene;
struct TemplateData;

/// An object written down in data, to be copied, or nothing: then using it throws. Templates live as long as the world.
class Template {
public:
    Template() = default;
    explicit Template(const TemplateData* data) : data(data) {}

    explicit operator bool() const { return data; }
    bool operator==(const Template&) const = default;
    const std::string& Name() const;

    /// The copies are named like the template with "(Clone)", and active ones have been created when this returns.
    Object& Copy(Scene& scene, Vec3 position, Quat rotation = {}) const;
    // At the template's own pose, relative to the parent if there is one.
    Object& Copy(Scene& scene) const;
    Object& Copy(Object& parent) const;
    Object& Copy(Object& parent, Vec3 localPosition, Quat localRotation) const;

    /// The first component of that kind as the data sets it up, without a copy; references in it are empty.
    template <class T>
    const T* Find() const {
        return dynamic_cast<const T*>(FindSettings([](const Component& each) { return dynamic_cast<const T*>(&each) != nullptr; }));
    }
    /// Where a component found by Find stands, seen from the template's root.
    Matrix PlaceOf(const Component& settings) const;

    const TemplateData* Data() const { return data; }

private:
    const TemplateData& Needed() const;
    const Component* FindSettings(bool (*matches)(const Component&)) const;

    const TemplateData* data = nullptr;
};

template <>
struct TypeIo<Template> {  // "Vehicle/Police", the name of a file in templates/
    static void Read(const Value& from, Template& to, Reader& reader);
    static void Write(const Template& from, Value& to);
};

}  // namespace engine
