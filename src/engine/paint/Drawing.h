#pragma once

#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

namespace engine {

/// A flat picture made of polygons, sharp at any size: an icon, an item, a face. White takes on whatever colour it is
/// painted in.
struct Drawing {
    struct Polygon {
        char tone = 0;  ///< names the colour in the data
        Color color;
        std::vector<Vec2> points;  ///< a point met twice is the slit to a hole
    };

    std::string name;
    unsigned number = 0;  ///< its place in the set
    Vec2 size;
    float border = 0;  ///< what lies within it keeps its size when the drawing is stretched; 0: keeps its proportions
    std::vector<Polygon> polygons;  ///< later ones lie on earlier ones
};

}  // namespace engine
