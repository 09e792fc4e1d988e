#pragma once

namespace engine {

class ScriptPlayer;
class World;

/// wait 2 | wait 5 frames | wait for Menu/Start | wait for Menu/Title "New game" | wait gone Loading
/// expect Menu/Start | expect gone Loading
/// print Player | print hash
/// print objects                        how many there are, and the names that many share: what is left over shows here
/// frames 10                             a second, from now on: how a slow machine plays
void AddWorldCommands(ScriptPlayer& player, World& world, float& frameLength);

}  // namespace engine
