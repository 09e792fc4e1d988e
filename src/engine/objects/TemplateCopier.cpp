/*
 * Turns parsed data into objects in two passes. CopyRoots first makes the whole tree through
 * CopyObject, Apply and CopyComponent, which notes components with references in a list of links;
 * Resolve then reads those references, when the objects they may name exist. A nested base
 * template goes through CopyRoots itself, with links of its own, before the outer data changes the
 * result. CopyTemplate adds name, pose, completion and activation, while scene roots are left for
 * the caller to activate.
 */
#include "engine/objects/TemplateCopier.h"

#include "engine/base/Log.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

namespace engine {

Object& TemplateCopier::CopyTemplate(const TemplateData& data, Object* parent, const Vec3* position, const Quat* rotation) {
    Object& root = *CopyRoots(data, parent)[0];
    root.SetName(data.name + "(Clone)");
    // `rotation` must be given whenever `position` is; the scale stays the one from the data.
    if (position) root.Pose().SetLocal(*position, *rotation, root.Pose().LocalScale());
    try {
        // Systems see the object before it is activated. If one throws, the copied tree is
        // destroyed, so that no half-made copy stays behind.
        scene.GetWorld().Complete(root);
    } catch (...) {
        root.Destroy();
        throw;
    }
    Object::RefreshActivity({&root});
    return root;
}

std::vector<Object*> TemplateCopier::CopyRoots(const TemplateData& data, Object* parent) {
    std::vector<Object*> roots;
    std::vector<Link> links;
    for (const ObjectData& root : data.roots) roots.push_back(&CopyObject(root, parent, links));
    if (!links.empty()) Resolve(links, roots, data.file);
    return roots;
}

Object& TemplateCopier::CopyObject(const ObjectData& data, Object* parent, std::vector<Link>& links) {
    // References in a template within the template lead to its own objects, so it resolves them itself.
    Object& object = data.base ? *CopyRoots(*data.base, parent)[0] : scene.CreateQuietly(data.name, parent);
    // Comes after the base has resolved its own references by its own names; an empty name keeps
    // the base's.
    if (!data.name.empty()) object.SetName(data.name);
    Apply(data, object, data.base, links);
    return object;
}

void TemplateCopier::Apply(const ObjectData& data, Object& object, bool isCopy, std::vector<Link>& links) {
    if (data.tag) object.SetTag(*data.tag);
    if (data.layer) object.SetLayer(*data.layer);
    if (data.active) object.active = *data.active;
    Transform& pose = object.Pose();
    pose.SetLocal(data.position.value_or(pose.LocalPosition()), data.rotation.value_or(pose.LocalRotation()),
                  data.scale.value_or(pose.LocalScale()));
    for (const ComponentData& component : data.components) CopyComponent(component, object, isCopy, links);
    // Parts come before the new children, so a path can't hit a child that `data` itself adds
    // under the same name.
    for (const ObjectData& part : data.parts) {
        if (Object* const found = object.Find(part.name)) Apply(part, *found, true, links);
    }
    for (const ObjectData& child : data.children) CopyObject(child, &object, links);
}

void TemplateCopier::CopyComponent(const ComponentData& data, Object& object, bool replaces, std::vector<Link>& links) {
    if (!data.type) return object.AddMissing();
    Component* component = nullptr;
    if (replaces) {  // a copy of a template may set the fields of the components that it has
        for (Component* own : object.Components()) {
            if (own && &own->GetClass() == data.type) component = own;
        }
    }
    if (!component) component = &object.AddQuietly(*data.type);
    // The cast gives the start of the complete object, the same address from which ReadSettings
    // filled the fields of `settings`.
    void* const whole = dynamic_cast<void*>(component);
    const void* const settings = dynamic_cast<const void*>(data.settings.get());
    // Fields that the data doesn't name aren't touched, so the values from a base survive.
    for (const Field* field : data.copied) field->type().copy(field->In(settings), field->In(whole));
    if (!data.linked.empty()) links.push_back({component, &data});
}

void TemplateCopier::Resolve(const std::vector<Link>& links, const std::vector<Object*>& roots, const std::string& file) {
    ObjectReader reader(file, scene.GetWorld().GetTemplates());
    // With roots set, ReadReference looks objects up instead of just noting that it met a
    // reference.
    reader.roots = &roots;
    for (const Link& link : links) {
        reader.owner = &link.component->Owner();
        const Reader::Place object(reader, reader.owner->Name()), component(reader, link.data->type->Name());
        for (const auto& [field, value] : link.data->linked) {
            const Reader::Place place(reader, field->name);
            field->type().read(value, field->In(dynamic_cast<void*>(link.component)), reader);
        }
    }
    for (const std::string& mistake : reader.Mistakes()) LogError(mistake);
}

}  // namespace engine
