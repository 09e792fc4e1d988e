#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/parts/PartLists.h"

namespace engine {

class Stage;
class StageCamera;

/// The solids that all models are made of.
class PartPass {
public:
    explicit PartPass(const gl::Shapes& shapes);

    void DrawSolid(const Stage& stage, const StageCamera& camera);
    /// What is seen through, of the same view.
    void DrawGlass();

    /// For others that draw parts with programs of their own.
    gl::Instances& Parts() { return parts; }

private:
    void DrawPaint(const View& view);
    void DrawPatterned();
    void DrawWater(const std::vector<PartData>& water);

    gl::Instances parts;
    /// Shaders that differ by what lights the world.
    struct Programs {
        explicit Programs(std::string_view time);
        gl::Program solid, far, patterned, plate, wall, shadedWall, water;
    };
    const Programs day, night;
    const Programs* now = &day;
    PartLists lists;
};

}  // namespace engine
