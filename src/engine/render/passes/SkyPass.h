#pragma once

#include "engine/render/gl/Program.h"
#include "engine/render/gl/Screen.h"

namespace engine {

struct Sky;
struct View;

/// Fills what nothing else covers.
class SkyPass {
public:
    explicit SkyPass(const gl::Screen& screen);

    void Draw(const View& view, const Sky& sky);

private:
    const gl::Screen& screen;
    gl::Program day, night;
};

}  // namespace engine
