#pragma once

#include <cstdint>

namespace engine {

/// A part as the graphics card gets it, placed in the world.
struct PartData {
    float rows[3][4];  ///< its matrix; the last column is its centre
    float half[3];     ///< m
    float rounding;    ///< m
    float top[2];
    float shift[2];      ///< m
    uint8_t color[4];    ///< red, green, blue, alpha
    uint8_t glow;        ///< quarters of 1/255
    uint8_t softness;    ///< 255: its outline fades, as that of smoke
    uint8_t hollowness;  ///< 255: only its outline is left, as that of a bubble
    uint8_t unused;
    float radius;     ///< m, of a ball round it
    float thickness;  ///< m, half of its second largest side: what keeps a post visible
};

}  // namespace engine
