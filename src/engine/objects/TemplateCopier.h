#pragma once

#include <string>
#include <vector>

#include "engine/math/Quat.h"

namespace engine {

class Component;
class Object;
class Scene;
struct ComponentData;
struct ObjectData;
struct TemplateData;

/// Makes objects of what data says: first all of them, then the references between them, then their callbacks.
class TemplateCopier {
public:
    explicit TemplateCopier(Scene& scene) : scene(scene) {}

    /// Without a pose the template's own one counts.
    Object& CopyTemplate(const TemplateData& data, Object* parent, const Vec3* position, const Quat* rotation);
    /// Its roots, which have to be brought to life.
    std::vector<Object*> CopyScene(const TemplateData& data) { return CopyRoots(data, nullptr); }

private:
    struct Link {
        Component* component;
        const ComponentData* data;
    };

    std::vector<Object*> CopyRoots(const TemplateData& data, Object* parent);
    Object& CopyObject(const ObjectData& data, Object* parent, std::vector<Link>& links);
    /// `isCopy`: the object has components already, and the data may set their fields.
    void Apply(const ObjectData& data, Object& object, bool isCopy, std::vector<Link>& links);
    void CopyComponent(const ComponentData& data, Object& object, bool replaces, std::vector<Link>& links);
    void Resolve(const std::vector<Link>& links, const std::vector<Object*>& roots, const std::string& file);

    Scene& scene;
};

}  // namespace engine
