#include "engine/render/gl/Screen.h"

#include <epoxy/gl.h>

namespace engine::gl {

Screen::Screen() { glGenVertexArrays(1, &layout); }
Screen::~Screen() { glDeleteVertexArrays(1, &layout); }

void Screen::Draw() const {
    glBindVertexArray(layout);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glBindVertexArray(0);
}

}  // namespace engine::gl
