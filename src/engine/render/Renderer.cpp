#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <optional>

#include "engine/render/Stage.h"
#include "engine/render/gl/Leftovers.h"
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
    PartLists lists;                     // of what is drawn now, as the view
    View view;
    bool isPlain = false;

    PartPass parts{shapes};
    ShadowPass shadows;
    LampPass lamps{shapes};
    ContactPass contacts{shapes};
    SkyPass sky{screen};
    SurfacePass surfaces;
    SmoothPass smooth{screen};

    void Show(const Window& window);
    void Light(const Stage& stage, const StageCamera& camera);
    void DrawSolid(const Stage& stage, const StageCamera& camera, const gl::Target& target);
    void DrawRest(const gl::Target& target);
};

Renderer::Renderer() : passes(std::make_unique<Passes>()) {}
Renderer::~Renderer() { gl::PictureIsFinished(); }

/// Films come first, since the last picture of the window may have steps left that nothing may come between.
std::vector<StageCamera*> Renderer::CamerasOf(const Stage& stage) {
    std::vector<StageCamera*> cameras;
    for (StageCamera* camera : stage.cameras) {
        if (camera->active) cameras.push_back(camera);
    }
    std::stable_sort(cameras.begin(), cameras.end(), [](const StageCamera* a, const StageCamera* b) {
        return !a->target != !b->target ? !b->target : a->order < b->order;
    });
    return cameras;
}

void Renderer::Draw(const Stage& stage, Window& window, const RenderDetail& detail) {
    window.FinishPicture();
    gl::PictureIsFinished();
    passes->detail = detail;
    auto& picture = passes->picture;
    Fit(picture, Share(window.Width(), detail.resolution.x), Share(window.Height(), detail.resolution.y));
    const std::vector<StageCamera*> cameras = CamerasOf(stage);
    for (StageCamera* camera : cameras) {
        const gl::Target& target = camera->target ? *camera->target->FilmTarget() : *picture;
        camera->view.width = static_cast<float>(target.Width());
        camera->view.height = static_cast<float>(target.Height());
        PartPass::Collect(stage, *camera, passes->lists);
        passes->DrawSolid(stage, *camera, target);
        if (camera == cameras.back() && !camera->target) break;
        passes->DrawRest(target);
        target.Finish();
    }
    const bool isUnfinished = !cameras.empty() && !cameras.back()->target;
    glFlush();
    gl::KeepTextures();
    window.DrawLater([this, isUnfinished, &window] {
        if (isUnfinished) passes->DrawRest(*passes->picture);
        passes->Show(window);
    });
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

/// What DrawRest needs of the stage is collected, too.
void Renderer::Passes::DrawSolid(const Stage& stage, const StageCamera& camera, const gl::Target& target) {
    view = camera.view;
    isPlain = camera.plain;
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
    parts.DrawSolid(lists, view, stage.GetSky().night);
    if (camera.ground == StageCamera::Ground::Sky) sky.Draw(view, stage, parts.Parts());
    contacts.Collect(stage, camera);
    surfaces.Collect(stage, camera);
    lamps.CollectHalos(stage, camera);
}

void Renderer::Passes::DrawRest(const gl::Target& target) {
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    if (!isPlain && !view.IsOrthographic()) {
        target.BeginFlat();
        Bind(2, target.Depth());
        contacts.Draw(view);
    }
    target.Begin();
    Bind(0, shadows.Map());
    Bind(1, lamps.Map());
    surfaces.Draw(isPlain);
    parts.DrawGlass(lists);
    lamps.DrawHalos(view);
}

}  // namespace engine
