#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <optional>

#include "engine/render/FrameBlock.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/render/passes/ContactPass.h"
#include "engine/render/passes/LampPass.h"
#include "engine/render/passes/PartPass.h"
#include "engine/render/passes/ShadowPass.h"
#include "engine/render/passes/SkyPass.h"
#include "engine/render/passes/SmoothPass.h"
#include "engine/render/passes/SurfacePass.h"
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
    FrameBlock block{};
    std::optional<gl::Target> picture;  // of the window

    PartPass parts{shapes};
    ShadowPass shadows;
    LampPass lamps{shapes};
    ContactPass contacts{shapes};
    SkyPass sky{screen};
    SurfacePass surfaces;
    SmoothPass smooth{screen};

    void Light(const Stage& stage, const View& view);
    void Draw(const Stage& stage, const StageCamera& camera, const gl::Target& target);
};

Renderer::Renderer() : passes(std::make_unique<Passes>()) {}
Renderer::~Renderer() = default;

void Renderer::Draw(const Stage& stage, const Window& window) {
    auto& picture = passes->picture;
    if (!picture || picture->Width() != window.Width() || picture->Height() != window.Height()) {
        picture.emplace(gl::Target::Kind::Picture, window.Width(), window.Height());
    }
    std::vector<StageCamera*> cameras(stage.cameras.begin(), stage.cameras.end());
    std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->order < b->order; });
    for (StageCamera* camera : cameras) {
        if (!camera->active) continue;
        const gl::Target& target = camera->target ? *camera->target->FilmTarget() : *picture;
        camera->view.width = static_cast<float>(target.Width());
        camera->view.height = static_cast<float>(target.Height());
        passes->Draw(stage, *camera, target);
    }
    passes->smooth.Draw(*picture, 0);
}

/// Everything that shaders must know before they draw what the view shows.
void Renderer::Passes::Light(const Stage& stage, const View& view) {
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame.Id());
    block.SetView(view);
    block.eye[3] = static_cast<float>(std::fmod(stage.time, 3600));
    block.SetSky(stage.GetSky());
    const bool night = stage.GetSky().night;
    if (night) {
        lamps.PlaceMap(view, block);
    } else {
        shadows.Draw(stage, view, parts.Parts(), block);
    }
    frame.Fill(&block, sizeof block);
    if (block.lampMap[3] > 0) lamps.DrawMap(stage, block);
}

void Renderer::Passes::Draw(const Stage& stage, const StageCamera& camera, const gl::Target& target) {
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world is left-handed
    Light(stage, camera.view);

    target.Begin();
    if (camera.ground == StageCamera::Ground::Color) {
        glClearColor(camera.color.r, camera.color.g, camera.color.b, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glClear(GL_DEPTH_BUFFER_BIT);
    Bind(0, shadows.Map());
    Bind(1, lamps.Map());
    parts.DrawSolid(stage, camera);
    if (camera.ground == StageCamera::Ground::Sky) sky.Draw(camera.view, stage, parts.Parts());

    if (!camera.view.IsOrthographic()) {
        target.BeginFlat();
        Bind(2, target.Depth());
        contacts.Draw(stage, camera);
        target.Begin();
    }
    surfaces.Draw(stage, camera);
    parts.DrawGlass();
    lamps.DrawHalos(stage, camera);
}

}  // namespace engine
