#pragma once

#include <string>

namespace engine {

class Object;
class World;

/// The first active object whose path ends like this, in the order of scenes and objects: "Menu/Start" or just "Start".
Object* FindShown(const World& world, const std::string& path);

}  // namespace engine
