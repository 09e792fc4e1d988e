#include "engine/render/passes/SmoothPass.h"

#include <epoxy/gl.h>

#include "engine/render/shaders/Shaders.h"

namespace engine {

SmoothPass::SmoothPass(const gl::Screen& screen)
    : screen(screen), program("smooth", {shaders::screenVertex}, {shaders::smoothFragment}) {}

void SmoothPass::Draw(const gl::Target& from, unsigned framebuffer) {
    const int width = from.Width(), height = from.Height();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, from.Texture());
    program.Use();  // draws only where there are edges
    glUniform2f(program.Find("pixelSize"), 1 / static_cast<float>(width), 1 / static_cast<float>(height));
    screen.Draw();
}

}  // namespace engine
