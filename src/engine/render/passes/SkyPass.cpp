#include "engine/render/passes/SkyPass.h"

#include <epoxy/gl.h>

#include "engine/render/Stage.h"
#include "engine/render/passes/FrameBlock.h"
#include "engine/render/shaders/Shaders.h"
#include "engine/render/sky/Clouds.h"

namespace engine {

SkyPass::SkyPass(const gl::Screen& screen)
    : screen(screen),
      day("sky", {shaders::VertexLight, shaders::SkyVertex}, {shaders::Light, shaders::Day, shaders::SkyFragment}),
      night("sky", {shaders::VertexLight, shaders::SkyVertex}, {shaders::Light, shaders::Night, shaders::SkyFragment}),
      cloud("cloud", {shaders::VertexLight, shaders::PartVertex, shaders::SolidVertex},
            {shaders::Light, shaders::CloudFragment}) {}

void SkyPass::Draw(const View& view, const Stage& stage, gl::Instances& parts) {
    if (stage.GetSky().clouds > 0) {
        cloud.Use();
        parts.Draw(PartMesh::BallPlain, MakeClouds(stage.GetSky().clouds, view, static_cast<float>(stage.time)));
    }
    const gl::Program& program = stage.GetSky().night ? night : day;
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
