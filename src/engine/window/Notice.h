#pragma once

#include <string>

namespace engine {

/// A small window of its own, for what a player has to know while the game has no picture. Returns when he has read it,
/// or at once where there is no display.
void ShowNotice(const std::string& title, const std::string& text);

}  // namespace engine
