#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Value.h"
#include "engine/math/Quat.h"
#include "engine/objects/Component.h"

namespace engine {

struct TemplateData;

/// A component as data sets it up.
struct ComponentData {
    const ComponentClass* type = nullptr;  ///< null: the data names no known class
    std::unique_ptr<Component> settings;   ///< holds the values of `copied`
    std::vector<const Field*> copied;
    std::vector<std::pair<const Field*, Value>> linked;  ///< fields with references, read anew for each copy
};

/// An object as data sets it up. What is not said stays as it is in the template that it is a copy of, if any.
struct ObjectData {
    const TemplateData* base = nullptr;
    std::string name;
    std::optional<std::string> tag;
    std::optional<int> layer;
    std::optional<bool> active;
    std::optional<Vec3> position, scale;
    std::optional<Quat> rotation;
    std::vector<ComponentData> components;
    std::vector<ObjectData> children;
    std::vector<ObjectData> parts;  ///< what differs in objects of `base`: their names are the paths to these
};

/// A file of objects: a template has one root, a scene any number.
struct TemplateData {
    TemplateData(std::string name, std::string file, size_t rootCount)
        : name(std::move(name)), file(std::move(file)), roots(rootCount) {}

    const std::string name;
    const std::string file;
    std::vector<ObjectData> roots;
};

}  // namespace engine
