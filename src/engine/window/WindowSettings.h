#pragma once

#include "engine/data/Describe.h"

namespace engine {

/// What a player chose for the window; kept between runs.
struct WindowSettings {
    int FIELD(width, 1280, "px", {320, 16384});
    int FIELD(height, 720, "px", {180, 16384});
    bool FIELD(fullScreen, false);
    bool FIELD(vsync, true);
    int FIELD(frameLimit, 120, "1/s", {10, 1000});
};

}  // namespace engine
