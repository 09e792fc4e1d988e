#pragma once

namespace engine {

class ScriptPlayer;
class World;

/// What the hands and eyes of a player do in a script. Places are pixels from the screen's lower left corner.
///     click Menu/Play
///     press 640 360 | move 700 360 | release 700 360
///     wheel 2 640 360                   away from the player, over that place
///     turn 300 -40                      the view, by a captured mouse that moves by so many pixels
///     key Space | hold W | let go W
///     stick Left 0.5 1                  holds a gamepad's stick there, aside and up; 0 0 lets it go
///     gamepad                           from now on it plays on one what the script says of keys and mouse
///     insist E StreetControls 0.5       presses it again and again, each 0.5 s (or 3), until that is shown
///     type "some words"
///     random 60 7 Exit Play             plays at random for 60 s, with seed 7, and never clicks on "Exit" or "Play"
///     read Menu/Title Market            fails when it says something else
///     read Counts/Money at least 500    ... or less
void AddWidgetCommands(ScriptPlayer& player, World& world);

}  // namespace engine
