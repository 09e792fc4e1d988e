#pragma once

#include <cstddef>
#include <cstdint>

namespace engine {

class Atlas;
class DrawList;

/// Draws painted lists with OpenGL over what the framebuffer already shows. Needs the window's context.
class PaintDevice {
public:
    /// `atlas` is the one whose stamps the lists show.
    explicit PaintDevice(Atlas& atlas);
    ~PaintDevice();
    PaintDevice(const PaintDevice&) = delete;

    /// Over a framebuffer of that many pixels.
    void Draw(const DrawList& list, int width, int height);

private:
    void SendAtlas();
    void SendIndices(size_t quads);

    Atlas& atlas;
    int sentHeight = 0;    // px, of the atlas
    size_t sentQuads = 0;  // that there are indices for
    uint32_t program = 0, vertexArray = 0, vertexBuffer = 0, indexBuffer = 0, atlasTexture = 0;
    int pixelSizeLocation = 0, texelSizeLocation = 0;
};

}  // namespace engine
