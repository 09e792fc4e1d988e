#include "engine/render/passes/SkyPass.h"

#include <epoxy/gl.h>

#include "engine/render/FrameBlock.h"
#include "engine/render/Sky.h"
#include "engine/render/shaders/Shaders.h"

namespace engine {

SkyPass::SkyPass(const gl::Screen& screen)
    : screen(screen),
      day("sky", {shaders::light, shaders::skyVertex}, {shaders::light, shaders::day, shaders::skyFragment}),
      night("sky", {shaders::light, shaders::skyVertex}, {shaders::light, shaders::night, shaders::skyFragment}) {}

void SkyPass::Draw(const View& view, const Sky& sky) {
    const gl::Program& program = sky.night ? night : day;
    float matrix[16];
    FrameBlock::ClipToRay(view, matrix);
    program.Use();
    glUniformMatrix4fv(program.Find("clipToRay"), 1, GL_FALSE, matrix);
    glDisable(GL_CULL_FACE);
    glDepthFunc(GL_LEQUAL);  // it lies on the far plane
    screen.Draw();
    glDepthFunc(GL_LESS);
    glEnable(GL_CULL_FACE);
}

}  // namespace engine
