#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Picture.h"

namespace engine {

namespace gl {
class Target;
}

/// A picture that surfaces and widgets show. Its place on the graphics card is only made when something draws it.
class Texture {
public:
    explicit Texture(Picture picture);
    /// To be filmed into by a camera. With more than one sample a pixel, slanted edges are smooth; such a picture can't
    /// have contact shadows.
    Texture(int width, int height, int samples = 1);
    ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    /// The renderer's name for it, which paint::Fill takes. Needs a renderer.
    uint32_t Name() const;
    /// Null unless cameras film into it.
    gl::Target* FilmTarget() const;

private:
    const int width, height, samples = 1;
    mutable Picture picture;  // until it is on the card
    mutable uint32_t name = 0;
    const bool filmed;
    mutable std::unique_ptr<gl::Target> target;
};

}  // namespace engine
