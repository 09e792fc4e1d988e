/*
 * Draws all active cameras of a stage, with the work of one picture split in two. Draw makes the
 * films and the solids of the last window camera; contacts, surfaces, glass and halos of that
 * camera wait for FinishWorld, which runs from the window's callback or at the next Draw,
 * whichever comes first. Each camera goes through Collect, Light, DrawSolid and DrawRest in this
 * order, since they hand on lists, view and block through the shared Passes. The last window
 * camera must therefore be lit last, so that its state is still there when the rest is drawn.
 */
#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <optional>
#include <utility>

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
    // At least one pixel, so that a tiny window or share never asks for an empty target. 1080 at
    // 0.75 gives 810.
    return std::max(1, static_cast<int>(std::lround(static_cast<float>(pixels) * share)));
}

bool Fits(const std::optional<gl::Target>& picture, int width, int height) {
    return picture && picture->Width() == width && picture->Height() == height;
}

void Fit(std::optional<gl::Target>& picture, int width, int height) {
    if (!Fits(picture, width, height)) picture.emplace(gl::Target::Kind::Picture, width, height);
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
    std::vector<std::shared_ptr<const Texture>> films;  // of this picture
    PartLists lists, nextLists;          // of the view, and of the one that is drawn after all others
    View view;
    // Kept for the steps that come later: the first two are set by Light, the last two by Draw.
    bool isPlain = false, hasSunShadows = false, hasWorld = false, isRestLeft = false;

    // The passes take shapes and screen when they are constructed, so those must stay declared
    // above them.
    PartPass parts{shapes};
    ShadowPass shadows;
    LampPass lamps{shapes};
    ContactPass contacts{shapes};
    SkyPass sky{screen};
    SurfacePass surfaces;
    SmoothPass smooth{screen};

    void Begin(const RenderDetail& detail, int width, int height);
    void MakeRoom();
    void Film(const Stage& stage, const StageCamera& camera);
    /// What Draw has left for later.
    void FinishWorld();
    void Show(const Window& window);
    static void BeginSolids();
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
        if (camera->active && !camera->Rests(stage.time)) cameras.push_back(camera);
    }
    std::stable_sort(cameras.begin(), cameras.end(), [](const StageCamera* a, const StageCamera* b) {
        // When only one of the two has a target, that one goes first. Otherwise the order decides,
        // and equal ones stay as the stage has them.
        return !a->target != !b->target ? !b->target : a->order < b->order;
    });
    return cameras;
}

void Renderer::Draw(const Stage& stage, Window& window, const RenderDetail& detail) {
    const int width = Share(window.Width(), detail.resolution.x), height = Share(window.Height(), detail.resolution.y);
    const std::vector<StageCamera*> cameras = CamerasOf(stage);
    // Sizes must be set before anything is collected, since what is too small to draw is judged in
    // pixels.
    for (StageCamera* camera : cameras) {
        camera->view.width = static_cast<float>(camera->target ? camera->target->Width() : width);
        camera->view.height = static_cast<float>(camera->target ? camera->target->Height() : height);
    }
    // Films are sorted to the front, so a target on the last camera means that no camera draws to
    // the window.
    StageCamera* const last = cameras.empty() || cameras.back()->target ? nullptr : cameras.back();
    // Goes into nextLists because the glass of the last picture may still have to be drawn from
    // lists.
    if (last) PartPass::Collect(stage, *last, passes->nextLists);  // meanwhile the last picture may get ready

    // Whatever reads a picture waits for all that was begun before. So what is read first comes first, and the long steps
    // that nothing waits for come last.
    passes->FinishWorld();
    // Begin replaces a picture of the wrong size, and the window's waiting callback still reads
    // the old one.
    if (!Fits(passes->picture, width, height)) window.FinishPicture();
    passes->Begin(detail, width, height);
    for (const StageCamera* camera : cameras) {
        if (camera == last) continue;
        // This camera draws over the window's picture, so the last one has to be shown before.
        if (!camera->target) window.FinishPicture();
        passes->Film(stage, *camera);
    }
    if (last) passes->Light(stage, *last);
    window.FinishPicture();
    gl::PictureIsFinished();
    passes->MakeRoom();
    if (last) {
        // From here on lists belongs to the last camera and must stay untouched until FinishWorld
        // has drawn its glass.
        std::swap(passes->lists, passes->nextLists);
        passes->DrawSolid(stage, *last, *passes->picture);
    }
    passes->hasWorld = last;
    passes->isRestLeft = true;
    // Sends the commands off now, so that the graphics card can work while the game goes on.
    glFlush();
    gl::KeepTextures();
    // Holds on to this renderer and the window by pointer and reference, so both must still be
    // there when it runs.
    window.DrawLater([this, &window] {
        passes->FinishWorld();
        passes->Show(window);
    });
}

void Renderer::Passes::Begin(const RenderDetail& newDetail, int width, int height) {
    detail = newDetail;
    Fit(picture, width, height);
}

/// While little is under way, since that may have to end first.
void Renderer::Passes::MakeRoom() {
    parts.Parts().PictureBegins();
    contacts.PictureBegins();
    lamps.PictureBegins();
}

void Renderer::Passes::Film(const Stage& stage, const StageCamera& camera) {
    const gl::Target& target = camera.target ? *camera.target->FilmTarget() : *picture;
    PartPass::Collect(stage, camera, lists);
    Light(stage, camera);
    DrawSolid(stage, camera, target);
    DrawRest(target);
    // Shares ownership, so that the film lives until FinishWorld has finished it, even if its
    // camera is gone by then.
    if (camera.target) films.push_back(camera.target);
}

void Renderer::Passes::FinishWorld() {
    // Clears the mark while reading it: of the two callers, the second finds nothing left to do.
    if (!std::exchange(isRestLeft, false)) return;
    if (hasWorld) DrawRest(*picture);
    if (hasWorld && hasSunShadows) shadows.CopyNext();
    for (const auto& film : std::exchange(films, {})) film->FilmTarget()->Finish();
}

void Renderer::Passes::Show(const Window& window) {
    const int width = picture->Width(), height = picture->Height();
    const bool fits = width == window.Width() && height == window.Height();
    // With equal sizes the smoothing writes straight to the window, which is framebuffer 0.
    // Otherwise it needs a picture between, because the blit below only copies and stretches.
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

void Renderer::Passes::BeginSolids() {
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world is left-handed
}

/// Everything that shaders must know before they draw what the view shows.
void Renderer::Passes::Light(const Stage& stage, const StageCamera& camera) {
    // Copied, since DrawRest may run after Draw has returned and gets no camera.
    view = camera.view;
    isPlain = camera.plain;
    BeginSolids();
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame.Id());
    block.SetView(view);
    // Starts again every hour, because a float loses fine steps as it grows: 7205 s becomes 5.
    block.eye[3] = static_cast<float>(std::fmod(stage.time, 3600));
    block.SetSky(stage.GetSky());
    const bool night = stage.GetSky().night;
    hasSunShadows = !night && detail.sunShadows && !camera.plain;
    // Night uses the lamps' map whatever the detail says about sun shadows. By day a plain camera
    // or a low level leaves shadows out.
    if (night) {
        lamps.PlaceMap(view, block);
    } else if (hasSunShadows) {
        shadows.Draw(stage, camera, parts.Parts(), block);
    } else {
        ShadowPass::LeaveOut(block);
    }
    if (camera.plain) block.LeaveOutHaze();
    // Everything above may still write to block, so it is uploaded once after that, and before the
    // lamp map is drawn.
    frame.Fill(&block, sizeof block);
    if (block.lampMap[3] > 0) lamps.DrawMap(stage, block);
}

/// After Light. What DrawRest needs of the stage is collected, too.
void Renderer::Passes::DrawSolid(const Stage& stage, const StageCamera& camera, const gl::Target& target) {
    // Set again although Light did so, since the window may have finished its last picture in
    // between and changed the state.
    BeginSolids();
    target.Begin();
    // With any other ground the colours stay, and only the depth is cleared.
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
    BeginSolids();
    if (!isPlain && !view.IsOrthographic()) {
        target.BeginFlat();
        // The contacts read the target's depth as a texture, so they are drawn between BeginFlat
        // and the full Begin below.
        Bind(2, target.Depth());
        contacts.Draw(view);
    }
    target.Begin();
    // Bound anew, because other cameras' work or the window's may have used these places since
    // DrawSolid.
    Bind(0, shadows.Map());
    Bind(1, lamps.Map());
    surfaces.Draw(isPlain);
    // Glass and halos come last, over the solids and surfaces that show through them.
    parts.DrawGlass(lists);
    lamps.DrawHalos(view);
}

}  // namespace engine
