#include "engine/render/gl/Leftovers.h"

#include <epoxy/gl.h>

#include <vector>

namespace engine::gl {

namespace {

bool areKept = false;
std::vector<GLuint> leftovers;

}  // namespace

void KeepTextures() { areKept = true; }

void PictureIsFinished() {
    areKept = false;
    if (!leftovers.empty()) glDeleteTextures(static_cast<GLsizei>(leftovers.size()), leftovers.data());
    leftovers.clear();
}

void DeleteTexture(unsigned texture) {
    if (areKept) leftovers.push_back(texture);
    else if (texture) glDeleteTextures(1, &texture);
}

}  // namespace engine::gl
