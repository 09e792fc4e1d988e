#pragma once

namespace engine::gl {

/// A picture that can be drawn into and read from, with a depth buffer.
class Target {
public:
    enum class Kind {
        Picture,  ///< colours and depth
        Light,    ///< colours that add up
        Shadow,   ///< depth alone, to be compared with
    };

    /// Several samples a pixel, for pictures without contact shadows, need Finish before they are read.
    Target(Kind kind, int width, int height, int samples = 1);
    ~Target();
    Target(const Target&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    unsigned Texture() const { return texture; }
    unsigned Depth() const { return depth; }  ///< a texture too
    unsigned Framebuffer() const { return framebuffer; }
    /// What is drawn from now on goes here.
    void Begin() const;
    /// The same without the depth, which can be read meanwhile.
    void BeginFlat() const;
    void Finish() const;

private:
    void AddSamples(int samples);

    const int width, height;
    unsigned texture = 0, depth = 0, framebuffer = 0, flat = 0;
    unsigned sampled = 0, samples[2] = {};  // the framebuffer of many samples, with its colours and depth; or 0
};

}  // namespace engine::gl
