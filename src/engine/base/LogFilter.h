#pragma once

namespace engine {

/// From now on only warnings and errors reach the terminal: a player needs no word of all that goes as it should.
void HideInfos();

}  // namespace engine
