#include "engine/objects/FindShown.h"

#include <string_view>

#include "engine/objects/Search.h"

namespace engine {

namespace {

/// Name by name from the last one on, since scripts ask this of the whole world in each frame.
bool IsEndOfPath(std::string_view end, const Object& object) {
    for (const Object* each = &object; each; each = each->Parent()) {
        const std::string& name = each->Name();
        if (end.size() <= name.size())
            return name.ends_with(end) && (end.size() == name.size() || name[name.size() - end.size() - 1] == '/');
        if (!end.ends_with(name) || end[end.size() - name.size() - 1] != '/') return false;
        end.remove_suffix(name.size() + 1);
    }
    return false;
}

Object* FindShownBelow(const std::vector<Object*>& objects, std::string_view path) {
    for (Object* object : objects) {
        if (!object->IsActive()) continue;
        if (IsEndOfPath(path, *object)) return object;
        if (Object* found = FindShownBelow(object->Children(), path)) return found;
    }
    return nullptr;
}

}  // namespace

Object* FindShown(const World& world, const std::string& path) { return FindShownBelow(AllRoots(world), path); }

}  // namespace engine
