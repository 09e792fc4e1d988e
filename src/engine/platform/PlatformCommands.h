#pragma once

namespace engine {

class ScriptPlayer;
class World;

/// What scripts do to a simulated machine:
///     clock forward 1.00:00:00      as if the player had set it; "back" too
///     sleep 1.00:00:00              as if it had slept: the server's time has gone on, too
///     network off                   "on" too
///     consent on                    the law gives the player a form about his data, or not ("off")
void AddPlatformCommands(ScriptPlayer& player, World& world);

}  // namespace engine
