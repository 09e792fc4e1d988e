#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// How the program was started.
struct Options {
    bool headless = false;     ///< no window, no sound device, simulated time
    uint64_t seed = 0;         ///< 0: another one each time
    std::string script;        ///< a file that plays the game
    std::string saves;         ///< empty: the user's data folder
    std::string cache;         ///< of what can be made anew, and other runs may share; empty: where the saves are
    std::string data = "data";
    std::string pictures = "."; ///< where scripts put their pictures
    int width = 0, height = 0;  ///< px, of the window or its pictures; 0: as the player left it
    bool cheats = false;        ///< shortcuts for who builds the game
    bool help = false;

    /// Throws std::invalid_argument for what it doesn't know.
    static Options Parse(const std::vector<std::string>& arguments);
    static const char* const Help;
};

}  // namespace engine
