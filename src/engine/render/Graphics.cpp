/*
 * Gathers the parts that have changed and refreshes each once before the picture is drawn. Parts
 * that live unseen are refreshed at every Draw, the others only while somebody looks, and until
 * then they stay in their list. A part's `refreshIndex` is its place in that list, or -1 when it
 * is in none.
 */
#include "engine/render/Graphics.h"

#include "engine/objects/Guard.h"
#include "engine/objects/Time.h"
#include "engine/render/PictureQuality.h"
#include "engine/render/Renderer.h"
#include "engine/render/StagePart.h"
#include "engine/window/Window.h"

namespace engine {

Graphics::Graphics(const Files& files, const Time& time, Window* window, const PictureQuality* quality)
    : time(time),
      window(window),
      quality(quality),
      renderer(window ? std::make_unique<Renderer>() : nullptr),
      models(files),
      drawings(files) {}

// Defined here because destroying the unique_ptr needs the complete Renderer.
Graphics::~Graphics() = default;

Vec2 Graphics::ScreenSize() const {
    constexpr Vec2 usual(1280, 720);
    return window ? Vec2(static_cast<float>(window->Width()), static_cast<float>(window->Height())) : usual;
}

// The answer must not change while a part is listed, or its index would be used on the wrong list.
std::vector<StagePart*>& Graphics::ListOf(const StagePart& part) { return part.LivesUnseen() ? living : looks; }

void Graphics::RefreshLater(StagePart& part) {
    if (part.refreshIndex >= 0) return;
    std::vector<StagePart*>& list = ListOf(part);
    part.refreshIndex = static_cast<int>(list.size());
    list.push_back(&part);
}

void Graphics::ForgetRefresh(StagePart& part) {
    if (part.refreshIndex < 0) return;
    std::vector<StagePart*>& list = ListOf(part);
    // The last part fills the gap: forgetting A in A, B, C leaves C, B, with C at 0. The index of
    // `part` is reset last, as it may itself be the last one.
    list.back()->refreshIndex = part.refreshIndex;
    list[part.refreshIndex] = list.back();
    list.pop_back();
    part.refreshIndex = -1;
}

void Graphics::Refresh(std::vector<StagePart*>& list) {
    // Works on a list of its own with all indices reset, so a part that asks again during its
    // Refresh is listed for the next round.
    const std::vector<StagePart*> now = std::move(list);
    list.clear();
    for (StagePart* const part : now) part->refreshIndex = -1;
    for (StagePart* const part : now) {
        if (part->IsRunning()) Guard(*part, "Refresh", [&] { part->Refresh(); });
    }
}

void Graphics::Draw() {
    Refresh(living);
    if (!(window ? window->IsWatched() : isSeen)) return;
    Refresh(looks);
    stage.time = time.Now();
    // A renderer exists only together with a window, so the dereference holds.
    if (renderer) renderer->Draw(stage, *window, quality ? quality->Detail() : RenderDetail());
}

}  // namespace engine
