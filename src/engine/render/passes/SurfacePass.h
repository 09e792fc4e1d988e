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

    void Collect(const Stage& stage, const StageCamera& camera);
    /// Those that were collected.
    void Draw(bool isPlain);

private:
    /// Surfaces that follow each other and show the same texture in the same light.
    struct Batch {
        std::shared_ptr<const Texture> texture;
        float lit;
        size_t first, count;  ///< of the corners of their triangles
    };

    void Add(const Surface& surface);
    void Draw(const Batch& batch, bool isPlain);

    gl::Program lit, unlit, flat;  // without a graphics card shadows are read even where they don't count
    gl::Buffer corners, triangles;
    const Texture white;
    unsigned layout = 0;
    std::vector<const Surface*> shown;
    std::vector<Batch> batches;
    std::vector<Surface::Corner> allCorners;
    std::vector<uint32_t> allTriangles;
};

}  // namespace engine
