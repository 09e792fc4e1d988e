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

    Target(Kind kind, int width, int height);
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

private:
    const int width, height;
    unsigned texture = 0, depth = 0, framebuffer = 0, flat = 0;
};

}  // namespace engine::gl
