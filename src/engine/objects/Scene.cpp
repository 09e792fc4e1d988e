/*
 * Adds objects to a scene and takes them out again, all at once or in pieces.
 */
#include "engine/objects/Scene.h"

#include "engine/objects/Object.h"
#include "engine/objects/World.h"

namespace engine {

Object& Scene::Create(std::string objectName, Object* parent) {
    Object& object = CreateQuietly(std::move(objectName), parent);
    // Until this the new object counts as inactive.
    Object::RefreshActivity({&object});
    return object;
}

Object& Scene::CreateQuietly(std::string objectName, Object* parent) {
    auto* const object = new Object(*this, parent, std::move(objectName), world.NextId());
    if (parent && parent->IsDestroyed()) {  // it goes with its parent
        object->MarkDestroyed();
        world.FreeLater(*object);
    }
    return *object;
}

Object* Scene::Find(std::string_view path) const { return FindByPath(roots, path); }

void Scene::DestroyObjects() {
    while (!roots.empty()) roots.front()->DestroyNow();
}

bool Scene::DestroySome(int most) {
    for (int count = 0; !roots.empty() && count < most;) {
        // Goes down the last children until a tree is smaller than the limit. With 60, and a root
        // over trees of 80 and 30, the 30 go first; the next round enters the 80.
        Object* next = roots.front();
        while (next->CountTree(most) >= most && !next->Children().empty()) next = next->Children().back();
        count += next->CountTree();
        next->DestroyNow();
    }
    return !roots.empty();
}

}  // namespace engine
