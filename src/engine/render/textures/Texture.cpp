/*
 * Keeps a picture in memory until its first use and then moves it to the graphics card, or makes a
 * target for cameras to film into. Name and FilmTarget are const but do this work on their first
 * call, through mutable members.
 */
#include "engine/render/textures/Texture.h"

#include <epoxy/gl.h>

#include "engine/render/gl/Leftovers.h"
#include "engine/render/gl/Target.h"

namespace engine {

// Width and height are declared before the picture, so they are read from the parameter before it
// is moved away.
Texture::Texture(Picture picture)
    : width(picture.width), height(picture.height), picture(std::move(picture)), filmed(false) {}
Texture::Texture(int width, int height, int samples) : width(width), height(height), samples(samples), filmed(true) {}

// Defined here because the header only declares gl::Target, which the unique_ptr must know in full
// to delete it.
Texture::~Texture() {
    gl::DeleteTexture(name);
}

gl::Target* Texture::FilmTarget() const {
    if (filmed && !target) target = std::make_unique<gl::Target>(gl::Target::Kind::Picture, width, height, samples);
    return target.get();
}

uint32_t Texture::Name() const {
    if (filmed) return FilmTarget()->Texture();
    if (name) return name;
    std::vector<uint8_t> upwards;  // OpenGL's first row is the lowest
    upwards.reserve(picture.pixels.size());
    // Copies whole rows of four bytes a pixel from the last to the first.
    for (int y = height; y-- > 0;) upwards.insert(upwards.end(), picture.At(0, y), picture.At(0, y) + width * 4);
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
    glGenerateMipmap(GL_TEXTURE_2D);
    // This filter reads the smaller levels, so they must have been generated.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_REPEAT);
    // Frees the pixels; later calls return at the check of name and don't need them.
    picture = {};
    return name;
}

}  // namespace engine
