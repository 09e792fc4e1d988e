#include "engine/render/PictureQuality.h"

#include <algorithm>

#include "engine/platform/device/Device.h"
#include "engine/window/Window.h"

namespace engine {

namespace {

Vec2 SizeOf(const ScreenInfo& screen) { return {static_cast<float>(screen.width), static_cast<float>(screen.height)}; }

}  // namespace

PictureQuality::PictureQuality(const Device& device, Window* window)
    : device(device), window(window), vsyncCount(window && window->Settings().vsync ? 1 : 0) {}

void PictureQuality::SetLevel(int value) {
    level = value;
    detail.sunShadows = level > 0;
}

void PictureQuality::SetShaderDetail(int value) {
    shaderDetail = value;
    detail.smoothEdges = shaderDetail >= 700;
}

Vec2 PictureQuality::Resolution() const {
    const Vec2 size = SizeOf(device.Screen()) * detail.resolution;
    return {std::round(size.x), std::round(size.y)};
}

/// Kept as a share, so that it goes with a window whose size changes.
void PictureQuality::SetResolution(Vec2 size) {
    const Vec2 screen = SizeOf(device.Screen());
    detail.resolution = {size.x / screen.x, size.y / screen.y};
}

void PictureQuality::SetVsyncCount(int value) {
    vsyncCount = value;
    if (window) window->SetVsync(value > 0);
}

float PictureQuality::RefreshRate() const { return window ? window->RefreshRate() : 60; }

int PictureQuality::FrameLimit() const {
    const int allowed = window ? window->Settings().frameLimit : 60;
    if (targetFrameRate <= 0) return allowed;
    // Two clocks for the same beat would drift apart and drop a frame now and then.
    const bool screenKeepsIt = vsyncCount > 0 && static_cast<float>(targetFrameRate) > RefreshRate() - 1;
    return screenKeepsIt ? allowed : std::min(allowed, targetFrameRate);
}

}  // namespace engine
