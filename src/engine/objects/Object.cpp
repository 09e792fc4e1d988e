/*
 * Keeps the tree of objects: what hangs on what, what is active, and when components hear of it. A
 * parent link and the list that Siblings() picks by it, a parent's children or the scene's roots,
 * have to change together. The flag activeInHierarchy is a cache, so a change of the own flag or
 * of the parent is followed by RefreshActivity, which updates the tree and then lets the
 * components Reconcile. Destroying marks and unlinks a whole tree first and leaves its memory to
 * the world.
 */
#include "engine/objects/Object.h"

#include <algorithm>

#include "engine/objects/Component.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"

namespace engine {

Object::Object(Scene& scene, Object* parent, std::string name, int id)
    : name(std::move(name)), id(id), pose(*this), scene(&scene), parent(parent) {
    Siblings().push_back(this);
    pose.stale = parent;
}

// Children aren't deleted here: DestroyNow hands each object of a tree to FreeLater by itself.
Object::~Object() {
    for (Component* component : components) delete component;
}

World& Object::GetWorld() const { return scene->GetWorld(); }

std::string Object::Path() const { return parent ? parent->Path() + "/" + name : name; }

void Object::SetLayer(int value) {
    if (layer == value) return;
    layer = value;
    for (Component* each : components) {
        if (each && each->IsRunning()) each->OnLayerChanged();
    }
}

void Object::SetLayerOfTree(int value) {
    SetLayer(value);
    for (Object* child : children) child->SetLayerOfTree(value);
}

std::vector<Object*>& Object::Siblings() const { return parent ? parent->children : scene->roots; }

void Object::AddMissing() { components.push_back(nullptr); }

Component& Object::AddQuietly(const ComponentClass& type) {
    auto* component = static_cast<Component*>(type.Create());
    component->owner = this;
    component->waitsForNeighbours = !type.GetDescription().Marks().empty();
    component->hearsMoves = type.Overrides(Callback::Moved);
    components.push_back(component);
    return *component;
}

Component& Object::Add(const ComponentClass& type) {
    Component& component = AddQuietly(type);
    component.Reconcile();
    return component;
}

void Object::SetActive(bool value) {
    if (active == value || IsDestroyed()) return;
    active = value;
    RefreshActivity({this});
}

void Object::RefreshActivity(const std::vector<Object*>& roots) {
    std::vector<Component*> changed;
    for (Object* root : roots) root->CollectActivityChanges(changed);
    for (Component* component : changed) component->Reconcile();
}

// An object whose state stays the same ends the descent, since those below depend on it. The flag
// is set before the children are visited because they read it.
void Object::CollectActivityChanges(std::vector<Component*>& changed) {
    const bool now = active && (!parent || parent->activeInHierarchy) && !IsDestroyed();
    if (now == activeInHierarchy) return;
    activeInHierarchy = now;
    for (Component* component : components) {
        if (component) changed.push_back(component);
    }
    for (Object* child : children) child->CollectActivityChanges(changed);
}

void Object::Destroy() {
    World& world = GetWorld();
    if (!world.tellsContacts) return DestroyNow();
    // The object may be destroyed before its turn comes; the Ref is null then.
    world.Remove([self = Ref(this)] {
        if (self) self->DestroyNow();
    });
}

void Object::DestroyNow() {
    if (IsDestroyed()) return;
    std::vector<Object*> tree;
    // Marks the whole tree before the first component goes, so that none finds a part of it still
    // alive. A second call from within returns at once.
    MarkTreeDestroyed(tree);
    std::erase(Siblings(), this);
    for (Object* object : tree) {
        for (size_t i = 0; i < object->components.size(); ++i) {
            if (object->components[i]) object->components[i]->DestroyQuietly();
        }
    }
    for (Object* object : tree) GetWorld().FreeLater(*object);
}

void Object::MarkTreeDestroyed(std::vector<Object*>& destroyed) {
    MarkDestroyed();
    activeInHierarchy = false;
    destroyed.push_back(this);
    for (Object* child : children) child->MarkTreeDestroyed(destroyed);
}

void Object::SetParent(Object* value, Keep keep) {
    if (value == parent || IsDestroyed()) return;
    // Below itself the tree would become a ring, and walks up the parents would never end.
    if (value && (value->IsDestroyed() || value->IsUnder(*this))) return;
    // Read before the parent changes, as the world pose depends on it.
    const Vec3 position = pose.Position();
    const Quat rotation = pose.Rotation();
    const Matrix oldPlace = pose.ToWorld();
    std::erase(Siblings(), this);
    parent = value;
    if (parent && parent->scene != scene) MoveToScene(*parent->scene);
    Siblings().push_back(this);
    if (keep == Keep::WorldPose) {
        // Scales of turned parents can't always be kept; the lengths of the axes can.
        const Matrix above = parent ? parent->pose.ToWorld() : Matrix();
        // An axis that was 2 long, below a parent that stretches its new direction by 4, gets the
        // scale 0.5. A direction flattened to 0 gets 1 instead of a division by zero.
        const auto ratio = [](Vec3 length, Vec3 of) { return of.Length() > 0 ? length.Length() / of.Length() : 1; };
        const Quat local = parent ? (parent->pose.Rotation().Inverse() * rotation).Normalized() : rotation;
        const Vec3 scale(ratio(oldPlace.right, above.Direction(local * Vec3::Right())),
                         ratio(oldPlace.up, above.Direction(local * Vec3::Up())),
                         ratio(oldPlace.forward, above.Direction(local * Vec3::Forward())));
        pose.SetLocal(parent ? parent->pose.PointToLocal(position) : position, local, scale);
    }
    pose.trace = {};  // it was left below the old parent
    pose.MarkRearranged();
    Rearranged(keep);
    // The new parent may be inactive where the old one was active, or the other way round.
    RefreshActivity({this});
}

void Object::Rearranged(Keep keep) {
    for (size_t i = 0; i < components.size(); ++i) {  // a callback may add components
        Component* const component = components[i];
        if (component) Guard(*component, "OnRearranged", [&] { component->OnRearranged(keep); });
    }
}

void Object::MoveToScene(Scene& target) {
    scene = &target;
    for (Object* child : children) child->MoveToScene(target);
}

int Object::SiblingIndex() const {
    const std::vector<Object*>& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    if (IsDestroyed()) return;
    std::vector<Object*>& siblings = Siblings();
    std::erase(siblings, this);
    // Clamped after the removal: of three siblings two are left, so index 9 becomes 2, the last
    // place.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    Rearranged(Keep::LocalPose);
}

Object& Object::Root() { return parent ? parent->Root() : *this; }

int Object::CountTree(int most) const {
    int count = 1;
    // Each child gets only what is left to count: with a most of 5 and 3 counted, the next one
    // stops at 2.
    for (size_t i = 0; i < children.size() && count < most; ++i) count += children[i]->CountTree(most - count);
    return count;
}

bool Object::IsUnder(const Object& other) const {
    for (const Object* each = this; each; each = each->parent) {
        if (each == &other) return true;
    }
    return false;
}

Object* Object::Find(std::string_view path) const { return FindByPath(children, path); }

Object* FindByPath(const std::vector<Object*>& among, std::string_view path) {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Object* object : among) {
        if (object->Name() != first) continue;
        if (slash == std::string_view::npos) return object;
        // Siblings may share a name, so a dead end isn't the end: for "A/B" a second A is tried if
        // the first has no B.
        if (Object* found = object->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

}  // namespace engine
