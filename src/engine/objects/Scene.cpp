#include "engine/objects/Scene.h"

#include "engine/objects/Object.h"
#include "engine/objects/World.h"

namespace engine {

Object& Scene::Create(std::string objectName, Object* parent) {
    Object& object = CreateQuietly(std::move(objectName), parent);
    Object::RefreshActivity({&object});
    return object;
}

Object& Scene::CreateQuietly(std::string objectName, Object* parent) {
    return *new Object(*this, parent, std::move(objectName), world.NextId());
}

Object* Scene::Find(std::string_view path) const { return FindByPath(roots, path); }

void Scene::DestroyObjects() {
    while (!roots.empty()) roots.front()->Destroy();
}

}  // namespace engine
