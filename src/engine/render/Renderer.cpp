#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <optional>

#include "engine/render/Stage.h"
#include "engine/render/passes/ContactPass.h"
#include "engine/render/passes/FrameBlock.h"
#include "engine/render/passes/LampPass.h"
#include "engine/render/passes/PartPass.h"
#include "engine/render/passes/ShadowPass.h"
#include "engine/render/passes/SkyPass.h"
#include "engine/render/passes/SmoothPass.h"
#include "engine/render/passes/SurfacePass.h"
#include "engine/render/textures/Texture.h"
#include "engine/window/Window.h"

namespace engine {

namespace {

void Bind(int place, unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + place);
    glBindTexture(GL_TEXTURE_2D, texture);
}

int Share(int pixels, float share) {
    return std::max(1, static_cast<int>(std::lround(static_cast<float>(pixels) * share)));
}

void Fit(std::optional<gl::Target>& picture, int width, int height) {
    if (picture && picture->Width() == width && picture->Height() == height) return;
    picture.emplace(gl::Target::Kind::Picture, width, height);
}

}  // namespace

struct Renderer::Passes {
    gl::Shapes shapes;
    gl::Screen screen;
    gl::Buffer frame;
    FrameBlock block{};
    RenderDetail detail;
    std::optional<gl::Target> picture;   // of the window
    std::optional<gl::Target> smoothed;  // the same, when the window has another size

    PartPass parts{shapes};
    ShadowPass shadows;
    LampPass lamps{shapes};
    ContactPass contacts{shapes};
    SkyPass sky{screen};
    SurfacePass surfaces;
    SmoothPass smooth{screen};

    void Show(const Window& window);
    void Light(const Stage& stage, const StageCamera& camera);
    void Draw(const Stage& stage, const StageCamera& camera, const gl::Target& target);
};

Renderer::Renderer() : passes(std::make_unique<Passes>()) {}
Renderer::~Renderer() = default;

void Renderer::Draw(const Stage& stage, const Window& window, const RenderDetail& detail) {
    passes->detail = detail;
    auto& picture = passes->picture;
    Fit(picture, Share(window.Width(), detail.resolution.x), Share(window.Height(), detail.resolution.y));
    std::vector<StageCamera*> cameras(stage.cameras.begin(), stage.cameras.end());
    std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->order < b->order; });
    for (StageCamera* camera : cameras) {
        if (!camera->active) continue;
        const gl::Target& target = camera->target ? *camera->target->FilmTarget() : *picture;
        camera->view.width = static_cast<float>(target.Width());
        camera->view.height = static_cast<float>(target.Height());
        passes->Draw(stage, *camera, target);
        target.Finish();
    }
    passes->Show(window);
}

void Renderer::Passes::Show(const Window& window) {
    const int width = picture->Width(), height = picture->Height();
    const bool fits = width == window.Width() && height == window.Height();
    if (detail.smoothEdges && fits) return smooth.Draw(*picture, 0);
    if (detail.smoothEdges) {
        Fit(smoothed, width, height);
        smooth.Draw(*picture, smoothed->Framebuffer());
    }
    const gl::Target& finished = detail.smoothEdges ? *smoothed : *picture;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, finished.Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, window.Width(), window.Height(), GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

/// Everything that shaders must know before they draw what the view shows.
void Renderer::Passes::Light(const Stage& stage, const StageCamera& camera) {
    const View& view = camera.view;
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame.Id());
    block.SetView(view);
    block.eye[3] = static_cast<float>(std::fmod(stage.time, 3600));
    block.SetSky(stage.GetSky());
    const bool night = stage.GetSky().night;
    if (night) {
        lamps.PlaceMap(view, block);
    } else if (detail.sunShadows && !camera.plain) {
        shadows.Draw(stage, camera, parts.Parts(), block);
    } else {
        ShadowPass::LeaveOut(block);
    }
    if (camera.plain) block.LeaveOutHaze();
    frame.Fill(&block, sizeof block);
    if (block.lampMap[3] > 0) lamps.DrawMap(stage, block);
}

void Renderer::Passes::Draw(const Stage& stage, const StageCamera& camera, const gl::Target& target) {
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world is left-handed
    Light(stage, camera);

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

    if (!camera.plain && !camera.view.IsOrthographic()) {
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
