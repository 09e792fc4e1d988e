#pragma once

#include <string>

namespace engine {

class ScriptPlayer;
class World;

/// Pictures of what the player sees, as NAME.png in that folder.
///     picture NAME
///     film NAME 2                       two seconds as 12 small pictures on one sheet, row by row
///     film NAME 2 20                    as 20 of them
void AddPictureCommands(ScriptPlayer& player, World& world, const std::string& folder);
/// Whether a script takes any: without a window there is nothing to see.
bool TakesPictures(const ScriptPlayer& player);

}  // namespace engine
