#pragma once

namespace engine {

class ScriptPlayer;
class World;

/// wait 2 | wait 5 frames | wait for Menu/Start | wait for Menu/Title "New game" | wait gone Loading
/// expect Menu/Start | expect gone Loading
/// print Player | print hash
void AddWorldCommands(ScriptPlayer& player, World& world);

}  // namespace engine
