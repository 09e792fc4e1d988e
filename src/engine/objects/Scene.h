#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/math/Vec3.h"

namespace engine {

class Object;
class World;

/// A set of objects that comes and goes together.
class Scene final : public Tracked {
public:
    const std::string& Name() const { return name; }
    World& GetWorld() const { return world; }
    /// Whether its objects are there: a scene is known by its name from the moment its load is asked for.
    bool IsLoaded() const { return loaded; }

    const std::vector<Object*>& Roots() const { return roots; }  ///< in their order
    /// A new active object without components.
    Object& Create(std::string name, Object* parent = nullptr);
    /// By the names on the way down: "City/Station".
    Object* Find(std::string_view path) const;

private:
    friend class Object;
    friend class Scenes;
    friend class TemplateCopier;
    friend class World;

    Scene(World& world, std::string name) : world(world), name(std::move(name)) {}

    Object& CreateQuietly(std::string name, Object* parent);
    void DestroyObjects();
    /// Up to so many, children before what they hang on; false when none are left.
    bool DestroySome(int most);

    World& world;
    const std::string name;
    std::vector<Object*> roots;
    bool loaded = false;
    bool leaving = false;  // in pieces
};

/// The object at a path like "Station/Door", the first name being that of one of these.
Object* FindByPath(const std::vector<Object*>& among, std::string_view path);

}  // namespace engine
