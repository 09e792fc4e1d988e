#include "engine/objects/FindShown.h"

#include "engine/objects/Search.h"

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

Object* FindShown(const World& world, const std::string& path) { return FindShownBelow(AllRoots(world), path); }

}  // namespace engine
