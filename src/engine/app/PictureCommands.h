#pragma once

#include <string>

namespace engine {

class ScriptPlayer;
class World;

/// Pictures of what the player sees, as NAME.png in that folder.
///     picture NAME
///     picture every 10 NAME             from now on one each 10 s besides, as NAME-MINUTE-SECOND.png
///     film NAME 2                       two seconds as 12 small pictures on one sheet, row by row
///     film NAME 2 20                    as 20 of them
///     watch Street/Car 4 1 0            from now on they show that object from 4 m to its right and 1 m above it
///     watch                             from now on what the player sees again
void AddPictureCommands(ScriptPlayer& player, World& world, const std::string& folder);
/// Whether a script takes any: without a window there is nothing to see.
bool TakesPictures(const ScriptPlayer& player);

}  // namespace engine
