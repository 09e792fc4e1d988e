#include "engine/render/passes/SmoothPass.h"

#include <epoxy/gl.h>

#include "engine/render/shaders/Shaders.h"

namespace engine {

SmoothPass::SmoothPass(const gl::Screen& screen)
    : screen(screen),
      findEdges("find edges", {shaders::ScreenVertex}, {shaders::FindEdgesFragment}),
      smooth("smooth", {shaders::ScreenVertex}, {shaders::SmoothFragment}) {}

void SmoothPass::Draw(const gl::Target& from, unsigned framebuffer) {
    const int width = from.Width(), height = from.Height();
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    glDisable(GL_CULL_FACE);
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, from.Texture());
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_ALWAYS);
    findEdges.Use();
    screen.Draw();
    // The depth test skips what needs no work before it costs any; a shader that ends early does not.
    glDepthFunc(GL_GREATER);
    glDepthMask(GL_FALSE);
    smooth.Use();
    glUniform2f(smooth.Find("pixelSize"), 1 / static_cast<float>(width), 1 / static_cast<float>(height));
    screen.Draw();
    glDepthMask(GL_TRUE);
    glDepthFunc(GL_LESS);
    glDisable(GL_DEPTH_TEST);
}

}  // namespace engine
