/*
 * Copies the root pointers of each listed scene, then those of the permanent scene, into a new
 * list that later changes to the scenes don't alter.
 */
#include "engine/objects/Search.h"

#include "engine/objects/World.h"

namespace engine {

std::vector<Object*> AllRoots(const World& world) {
    const Scenes& scenes = world.GetScenes();
    std::vector<Object*> roots;
    for (const Scene* scene : scenes.All()) roots.insert(roots.end(), scene->Roots().begin(), scene->Roots().end());
    const std::vector<Object*>& permanent = scenes.Permanent().Roots();
    roots.insert(roots.end(), permanent.begin(), permanent.end());
    return roots;
}

}  // namespace engine
