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

    /// What the camera sees.
    static void Collect(const Stage& stage, const StageCamera& camera, PartLists& lists);
    void DrawSolid(const PartLists& lists, const View& view, bool isNight);
    /// What is seen through, of the view that was drawn last.
    void DrawGlass(const PartLists& lists);

    /// For others that draw parts with programs of their own.
    gl::Instances& Parts() { return parts; }

private:
    /// All solid parts from the first mesh to the last.
    void DrawRange(const PartLists& lists, PartMesh first, PartMesh last);
    void DrawPaint(const std::vector<PartData>& paint, const View& view);
    void DrawPatterned(const PartLists& lists);
    void DrawWater(const std::vector<PartData>& water);
    void DrawVeiled(const PartLists& lists);

    gl::Instances parts;
    /// Shaders that differ by what lights the world.
    struct Programs {
        explicit Programs(std::string_view time);
        gl::Program solid, small, far, patterned, plate, wall, shadedWall, water;
    };
    const Programs day, night;
    const Programs* now = &day;
};

}  // namespace engine
