#pragma once

#include <memory>
#include <vector>

#include "engine/render/RenderDetail.h"

namespace engine {

class Stage;
class StageCamera;
class Window;

/// Draws stages with OpenGL. Its window's context must be current as long as it lives.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// What all cameras of the stage see, into the window.
    void Draw(const Stage& stage, Window& window, const RenderDetail& detail = {});

private:
    struct Passes;

    static std::vector<StageCamera*> CamerasOf(const Stage& stage);

    const std::unique_ptr<Passes> passes;
};

}  // namespace engine
