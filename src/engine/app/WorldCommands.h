#pragma once

#include <string>

namespace engine {

class Object;
class ScriptPlayer;
class World;

/// The first active object whose path ends like this, in the order of scenes and objects: "Menu/Start" or just "Start".
Object* FindShown(const World& world, const std::string& path);

/// wait 2 | wait 5 frames | wait for Menu/Start | wait gone Loading
/// expect Menu/Start | expect gone Loading
/// print Player | print hash
void AddWorldCommands(ScriptPlayer& player, World& world);

}  // namespace engine
