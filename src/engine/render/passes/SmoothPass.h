#pragma once

#include "engine/render/gl/Program.h"
#include "engine/render/gl/Screen.h"
#include "engine/render/gl/Target.h"

namespace engine {

/// Copies a picture and takes the steps out of its edges.
class SmoothPass {
public:
    explicit SmoothPass(const gl::Screen& screen);

    /// Into a framebuffer of the same size that has a depth buffer.
    void Draw(const gl::Target& from, unsigned framebuffer);

private:
    const gl::Screen& screen;
    gl::Program findEdges, smooth;
};

}  // namespace engine
