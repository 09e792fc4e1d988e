#pragma once

#include "engine/render/gl/Instances.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Screen.h"

namespace engine {

class Stage;
struct View;

/// Fills what nothing else covers.
class SkyPass {
public:
    explicit SkyPass(const gl::Screen& screen);

    void Draw(const View& view, const Stage& stage, gl::Instances& parts);

private:
    const gl::Screen& screen;
    gl::Program day, night, cloud;
};

}  // namespace engine
