#pragma once

namespace engine {

class ScriptPlayer;
class World;

/// What scripts do to a simulated machine:
///     clock forward 1.00:00:00      as if the player had set it; "back" too
///     sleep 1.00:00:00              as if it had slept: the server's time has gone on, too
///     network off                   "on" too
///     language de                   is that of his system; a first start speaks it
///     away                          he has turned to another program and come back; in between no frame runs
///     rated at https://a.b          there is a store where he can rate the game
///     consent on                    the law gives the player a form about his data, or not ("off")
///     adverts gone Rewarded         there are none of that format any more; "back Rewarded": there are again
///     adverts fail                  they are there, but don't show; "show": they do
///     adverts late 0.05             the reward comes that many seconds after an advert has closed
void AddPlatformCommands(ScriptPlayer& player, World& world);

}  // namespace engine
