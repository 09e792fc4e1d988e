#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>
#include <optional>

#include "engine/render/FrameBlock.h"
#include "engine/render/PartLists.h"
#include "engine/render/Stage.h"
#include "engine/render/gl/Screen.h"
#include "engine/render/passes/ContactPass.h"
#include "engine/render/passes/LampPass.h"
#include "engine/render/passes/ShadowPass.h"
#include "engine/render/shaders/Shaders.h"
#include "engine/window/Window.h"

namespace engine {

namespace {

void Bind(int place, unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + place);
    glBindTexture(GL_TEXTURE_2D, texture);
}

}  // namespace

struct Renderer::Passes {
    gl::Shapes shapes;
    gl::Screen screen;
    gl::Buffer frame;
    gl::Instances parts{shapes,
                        sizeof(PartData),
                        {{2, 4, offsetof(PartData, rows[0])},
                         {3, 4, offsetof(PartData, rows[1])},
                         {4, 4, offsetof(PartData, rows[2])},
                         {5, 4, offsetof(PartData, half)},
                         {6, 4, offsetof(PartData, top)},
                         {7, 0, offsetof(PartData, color)},
                         {8, 0, offsetof(PartData, glow)}}};
    gl::Program solid{"solid", {shaders::light, shaders::partVertex, shaders::solidVertex}, {shaders::light, shaders::shade, shaders::solidFragment}};
    gl::Program wall{"wall", {shaders::light, shaders::partVertex, shaders::wallVertex}, {shaders::light, shaders::shade, shaders::wallFragment}};
    gl::Program sky{"sky", {shaders::light, shaders::skyVertex}, {shaders::light, shaders::skyFragment}};
    gl::Program smooth{"smooth", {shaders::screenVertex}, {shaders::smoothFragment}};
    ShadowPass shadows;
    LampPass lamps{shapes};
    ContactPass contacts{shapes};
    std::optional<gl::Target> picture;
    PartLists lists;
    FrameBlock block{};

    void Draw(const Stage& stage, const StageCamera& camera);
    void DrawSky(const View& view);
    void Show(int width, int height);
};

Renderer::Renderer() : passes(std::make_unique<Passes>()) {}
Renderer::~Renderer() = default;

void Renderer::Draw(const Stage& stage, const Window& window) {
    const int width = window.Width(), height = window.Height();
    if (!passes->picture || passes->picture->Width() != width || passes->picture->Height() != height) {
        passes->picture.emplace(gl::Target::Kind::Picture, width, height);
    }
    std::vector<StageCamera*> cameras(stage.cameras.begin(), stage.cameras.end());
    std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->order < b->order; });
    for (StageCamera* camera : cameras) {
        if (!camera->active) continue;
        camera->view.width = static_cast<float>(width);
        camera->view.height = static_cast<float>(height);
        passes->Draw(stage, *camera);
    }
    passes->Show(width, height);
}

void Renderer::Passes::Draw(const Stage& stage, const StageCamera& camera) {
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world is left-handed
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame.Id());
    block.SetView(camera.view);
    block.SetSky(stage.GetSky());
    if (stage.GetSky().night) {
        lamps.PlaceMap(camera.view, block);
    } else {
        shadows.Draw(stage, camera.view, parts, block);
    }
    frame.Fill(&block, sizeof block);
    if (stage.GetSky().night) lamps.DrawMap(stage, block);

    picture->Begin();
    if (camera.ground == StageCamera::Ground::Color) {
        glClearColor(camera.color.r, camera.color.g, camera.color.b, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glClear(GL_DEPTH_BUFFER_BIT);
    Bind(0, shadows.Map());
    Bind(1, lamps.Map());
    lists.Collect(stage, camera.view, camera.layers);
    solid.Use();
    for (int mesh = 0; mesh < static_cast<int>(Mesh::Plate); ++mesh) parts.Draw(static_cast<Mesh>(mesh), lists.Solid(static_cast<Mesh>(mesh)));
    glEnable(GL_POLYGON_OFFSET_FILL);  // paint lies on other surfaces
    glPolygonOffset(-1, -16);
    parts.Draw(Mesh::Plate, lists.Solid(Mesh::Plate));
    glDisable(GL_POLYGON_OFFSET_FILL);
    wall.Use();
    parts.Draw(Mesh::Wall, lists.Solid(Mesh::Wall));
    if (camera.ground == StageCamera::Ground::Sky) DrawSky(camera.view);

    if (!camera.view.IsOrthographic()) {
        picture->BeginFlat();
        Bind(2, picture->Depth());
        contacts.Draw(stage, camera);
        picture->Begin();
    }
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    solid.Use();
    for (int mesh = 0; mesh < meshCount; ++mesh) parts.Draw(static_cast<Mesh>(mesh), lists.Glass(static_cast<Mesh>(mesh)));
    glDisable(GL_BLEND);
    if (stage.GetSky().lamps > 0.5f) lamps.DrawHalos(stage, camera);
}

void Renderer::Passes::DrawSky(const View& view) {
    float matrix[16];
    FrameBlock::ClipToRay(view, matrix);
    sky.Use();
    glUniformMatrix4fv(sky.Find("clipToRay"), 1, GL_FALSE, matrix);
    glDisable(GL_CULL_FACE);
    glDepthFunc(GL_LEQUAL);  // it lies on the far plane
    screen.Draw();
    glDepthFunc(GL_LESS);
    glEnable(GL_CULL_FACE);
}

/// Into the window: a plain copy, then better pixels where there are edges.
void Renderer::Passes::Show(int width, int height) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, picture->Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, width, height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    Bind(3, picture->Texture());
    smooth.Use();
    glUniform2f(smooth.Find("pixelSize"), 1 / static_cast<float>(width), 1 / static_cast<float>(height));
    screen.Draw();
}

}  // namespace engine
