/*
 * Hands a template's data to a TemplateCopier for the scene or parent at hand, and answers
 * questions about the data without making objects. The calls here first go through Needed, so an
 * empty template throws std::logic_error before any object is made. A null position and rotation
 * tell the copier to keep the pose in the data. FindSettings and PlaceOf share one depth-first
 * walk, VisitComponents, which stops as soon as its visitor returns true.
 */
#include "engine/objects/Template.h"

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TemplateCopier.h"
#include "engine/objects/TemplateData.h"

namespace engine {

const TemplateData& Template::Needed() const {
    if (!data) throw std::logic_error("a template is needed here, but none was named, or it can't be read");
    return *data;
}

const std::string& Template::Name() const { return Needed().name; }

Object& Template::Copy(Scene& scene, Vec3 position, Quat rotation) const {
    return TemplateCopier(scene).CopyTemplate(Needed(), nullptr, &position, &rotation);
}

Object& Template::Copy(Scene& scene) const {
    return TemplateCopier(scene).CopyTemplate(Needed(), nullptr, nullptr, nullptr);
}

Object& Template::Copy(Object& parent) const {
    return TemplateCopier(parent.GetScene()).CopyTemplate(Needed(), &parent, nullptr, nullptr);
}

Object& Template::Copy(Object& parent, Vec3 localPosition, Quat localRotation) const {
    return TemplateCopier(parent.GetScene()).CopyTemplate(Needed(), &parent, &localPosition, &localRotation);
}

namespace {

/// `visit(component, place)` for each component that has settings, until it returns true.
template <class Visit>
bool VisitComponents(const ObjectData& object, const Matrix& above, Visit visit) {
    // Poses multiply on the way down: an unrotated, unscaled parent at (1, 0, 0) with a child at
    // (2, 0, 0) puts the child at (3, 0, 0).
    const Matrix place = above * Matrix::From(object.position.value_or(Vec3()), object.rotation.value_or(Quat()),
                                              object.scale.value_or(Vec3::One()));
    for (const ComponentData& component : object.components) {
        if (component.settings && visit(*component.settings, place)) return true;
    }
    if (object.base && VisitComponents(object.base->roots[0], above, visit)) return true;
    for (const ObjectData& child : object.children) {
        if (VisitComponents(child, place, visit)) return true;
    }
    return false;
}

}  // namespace

const Component* Template::FindSettings(bool (*matches)(const Component&)) const {
    const Component* found = nullptr;
    VisitComponents(Needed().roots[0], Matrix(), [&](const Component& component, const Matrix&) {
        if (matches(component)) found = &component;
        return found;
    });
    return found;
}

// Compares addresses, so `settings` must be the very component that Find returned for this
// template, not one of a copied object.
Matrix Template::PlaceOf(const Component& settings) const {
    Matrix result;
    VisitComponents(Needed().roots[0], Matrix(), [&](const Component& component, const Matrix& place) {
        result = place;
        return &component == &settings;
    });
    return result;
}

}  // namespace engine
