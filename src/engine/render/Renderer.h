#pragma once

#include <memory>

#include "engine/render/RenderDetail.h"

namespace engine {

class Stage;
class Window;

/// Draws stages with OpenGL. Its window's context must be current as long as it lives.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// What all cameras of the stage see, into the window.
    void Draw(const Stage& stage, const Window& window, const RenderDetail& detail = {});

private:
    struct Passes;
    const std::unique_ptr<Passes> passes;
};

}  // namespace engine
