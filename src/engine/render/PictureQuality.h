#pragma once

#include "engine/objects/System.h"
#include "engine/render/RenderDetail.h"

namespace engine {

class Device;
class Window;

/// How well the world is drawn, and how often. Without a window all of it is kept the same, only that nobody looks.
class PictureQuality final : public System {
public:
    PictureQuality(const Device& device, Window* window);

    int Level() const { return level; }
    void SetLevel(int value);  ///< 0: the sun casts no shadows
    int ShaderDetail() const { return shaderDetail; }
    void SetShaderDetail(int value);  ///< below 700: edges keep their steps

    /// Of the world's picture, which fills the device's screen anyway; widgets are always sharp.
    Vec2 Resolution() const;  ///< px
    void SetResolution(Vec2 size);

    int VsyncCount() const { return vsyncCount; }  ///< 0: frames don't wait for the screen
    void SetVsyncCount(int value);
    float RefreshRate() const;  ///< Hz, of the screen
    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int value) { targetFrameRate = value; }  ///< 1/s; -1: as many as the player allows

    /// What the loop must keep to.
    int FrameLimit() const;  ///< 1/s
    const RenderDetail& Detail() const { return detail; }

private:
    const Device& device;
    Window* const window;
    RenderDetail detail;
    int level = 1;
    int shaderDetail = 900;
    int vsyncCount;
    int targetFrameRate = -1;
};

}  // namespace engine
