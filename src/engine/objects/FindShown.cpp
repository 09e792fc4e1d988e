#include "engine/objects/FindShown.h"

#include "engine/objects/World.h"

namespace engine {

namespace {

Object* FindShownBelow(const std::vector<Object*>& objects, const std::string& path) {
    for (Object* object : objects) {
        if (!object->IsActive()) continue;
        const std::string own = object->Path();
        if (own.ends_with(path) && (own.size() == path.size() || own[own.size() - path.size() - 1] == '/')) return object;
        if (Object* found = FindShownBelow(object->Children(), path)) return found;
    }
    return nullptr;
}

}  // namespace

Object* FindShown(const World& world, const std::string& path) {
    for (const Scene* scene : world.GetScenes().All()) {
        if (Object* found = FindShownBelow(scene->Roots(), path)) return found;
    }
    return FindShownBelow(world.GetScenes().Permanent().Roots(), path);
}

}  // namespace engine
