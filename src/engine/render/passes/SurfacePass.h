#pragma once

#include <vector>

#include "engine/render/Texture.h"
#include "engine/render/gl/Buffer.h"
#include "engine/render/gl/Program.h"

namespace engine {

class Stage;
class StageCamera;
class Surface;

/// Lines, trails, marks and pictures, far ones first.
class SurfacePass {
public:
    SurfacePass();
    ~SurfacePass();

    void Draw(const Stage& stage, const StageCamera& camera);

private:
    void Draw(const Surface& surface);

    gl::Program program;
    gl::Buffer corners, triangles;
    const Texture white;
    unsigned layout = 0;
    std::vector<const Surface*> shown;
};

}  // namespace engine
