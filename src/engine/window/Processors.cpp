#include "engine/window/Processors.h"

#include <epoxy/gl.h>

#include <string_view>

namespace engine {

/// OpenGL has nothing but the driver's name to tell it by.
bool IsDrawnByProcessors() {
    const GLubyte* const renderer = glGetString(GL_RENDERER);
    const std::string_view name = renderer ? reinterpret_cast<const char*>(renderer) : "";
    return name.starts_with("llvmpipe") || name.starts_with("softpipe");
}

}  // namespace engine
