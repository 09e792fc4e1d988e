#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/math/Vec2.h"
#include "engine/render/Roster.h"

namespace engine {

class Stage;
class Texture;

/// Flat things made of triangles as they are needed: lines, trails, marks on the road, pictures in the world.
class Surface : public Member<Surface> {
public:
    struct Corner {
        Vec3 point;        ///< in the world
        Vec2 texel;        ///< share of the texture, from its lower left
        uint8_t color[4];  ///< red, green, blue, opacity
    };

    explicit Surface(Stage& stage);

    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;         ///< three corners each; seen from both sides
    std::shared_ptr<const Texture> texture;  ///< null: plain colours
    float lit = 0;                           ///< 0: as bright by night as by day, 1: takes the light of its place
    int order = 0;                           ///< later ones are drawn over earlier ones
    int layer = 0;

    void Clear();
    static Corner At(Vec3 point, Vec2 texel, Color color);
};

}  // namespace engine
