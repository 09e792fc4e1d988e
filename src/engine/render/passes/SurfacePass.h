#pragma once

#include <vector>

#include "engine/render/gl/Buffer.h"
#include "engine/render/gl/Program.h"
#include "engine/render/surfaces/Surface.h"
#include "engine/render/textures/Texture.h"

namespace engine {

class Stage;
class StageCamera;

/// Lines, trails, marks and pictures, far ones first.
class SurfacePass {
public:
    SurfacePass();
    ~SurfacePass();

    void Draw(const Stage& stage, const StageCamera& camera);

private:
    /// Those from `first` on that show the same texture in the same light, as one; returns the next.
    size_t DrawAlike(size_t first, bool isPlain);

    gl::Program lit, unlit, flat;  // without a graphics card shadows are read even where they don't count
    gl::Buffer corners, triangles;
    const Texture white;
    unsigned layout = 0;
    std::vector<const Surface*> shown;
    std::vector<Surface::Corner> allCorners;
    std::vector<uint32_t> allTriangles;
};

}  // namespace engine
