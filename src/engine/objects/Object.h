#pragma once

#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/objects/Transform.h"

namespace engine {

class Component;
class ComponentClass;
class Scene;
class World;

enum class Keep { LocalPose, WorldPose };

template <class T>
const ComponentClass& ComponentClassOf();

/// A thing in a scene: a place, a name, components that give it abilities, and further objects below it.
/// Made by Scene::Create or from a template.
class Object final : public Tracked {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    int Id() const { return id; }  ///< unique in one run
    int Layer() const { return layer; }
    void SetLayer(int value);  ///< 0 to 31, of this object alone
    void SetLayerOfTree(int value);
    const std::string& Tag() const { return tag; }
    void SetTag(std::string value) { tag = std::move(value); }
    /// "City/Station/Door": for messages.
    std::string Path() const;

    Transform& Pose() { return pose; }
    const Transform& Pose() const { return pose; }
    Scene& GetScene() const { return *scene; }
    World& GetWorld() const;

    bool IsActive() const { return active; }                        ///< its own flag
    bool IsActiveInHierarchy() const { return activeInHierarchy; }  ///< and those of all above it
    /// The callbacks of everything below run before this returns.
    void SetActive(bool value);
    /// Gone for all queries and references at once (see World::Remove for the exception); its memory lasts until the
    /// frame ends.
    void Destroy();

    Object* Parent() const { return parent; }
    /// The list itself: copy it to destroy or move them one by one.
    const std::vector<Object*>& Children() const { return children; }
    /// Null makes it a root of the scene that it is in.
    void SetParent(Object* value, Keep keep = Keep::WorldPose);
    int SiblingIndex() const;
    /// Clamped to the siblings there are.
    void SetSiblingIndex(int index);
    Object& Root();
    bool IsUnder(const Object& other) const;  ///< or is that object
    /// This one and all below it, of which no more are counted than so many.
    int CountTree(int most = std::numeric_limits<int>::max()) const;
    /// By the names on the way down: "Body/Door".
    Object* Find(std::string_view path) const;

    /// In the order in which they were added. A null stands for a component whose class is unknown.
    const std::vector<Component*>& Components() const { return components; }
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(ComponentClassOf<T>()));
    }
    Component& Add(const ComponentClass& type);

private:
    friend class Component;
    friend class Scene;
    friend class Scenes;
    friend class TemplateCopier;
    friend class World;

    Object(Scene& scene, Object* parent, std::string name, int id);
    ~Object();
    Object(const Object&) = delete;

    Component& AddQuietly(const ComponentClass& type);
    void AddMissing();
    std::vector<Object*>& Siblings() const;
    /// First the flags of all trees, then the callbacks: these see each other's objects as they will be.
    static void RefreshActivity(const std::vector<Object*>& roots);
    void DestroyNow();
    void CollectActivityChanges(std::vector<Component*>& changed);
    void MoveToScene(Scene& target);
    void Rearranged(Keep keep);
    void MarkTreeDestroyed(std::vector<Object*>& destroyed);

    std::string name, tag;
    const int id;
    int layer = 0;
    bool active = true, activeInHierarchy = false;
    Transform pose;
    Scene* scene;
    Object* parent;
    std::vector<Object*> children;
    std::vector<Component*> components;
};

}  // namespace engine
