#include "engine/render/Graphics.h"

#include "engine/objects/Guard.h"
#include "engine/objects/Time.h"
#include "engine/render/PictureQuality.h"
#include "engine/render/Renderer.h"
#include "engine/render/StagePart.h"
#include "engine/window/Window.h"

namespace engine {

Graphics::Graphics(const Files& files, const Time& time, const Window* window, const PictureQuality* quality)
    : time(time),
      window(window),
      quality(quality),
      renderer(window ? std::make_unique<Renderer>() : nullptr),
      models(files),
      drawings(files) {}

Graphics::~Graphics() = default;

Vec2 Graphics::ScreenSize() const {
    constexpr Vec2 usual(1280, 720);
    return window ? Vec2(static_cast<float>(window->Width()), static_cast<float>(window->Height())) : usual;
}

void Graphics::RefreshLater(StagePart& part) {
    if (part.refreshIndex >= 0) return;
    part.refreshIndex = static_cast<int>(refreshed.size());
    refreshed.push_back(&part);
}

void Graphics::ForgetRefresh(StagePart& part) {
    if (part.refreshIndex >= 0) refreshed[part.refreshIndex] = nullptr;
    part.refreshIndex = -1;
}

void Graphics::Draw() {
    const std::vector<StagePart*> now = std::move(refreshed);
    refreshed.clear();
    for (StagePart* part : now) {
        if (!part) continue;
        part->refreshIndex = -1;
        Guard(*part, "Refresh", [&] { part->Refresh(); });
    }
    stage.time = time.Now();
    if (renderer && window->IsWatched()) renderer->Draw(stage, *window, quality ? quality->Detail() : RenderDetail());
}

}  // namespace engine
