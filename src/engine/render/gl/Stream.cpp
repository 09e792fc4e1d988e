#include "engine/render/gl/Stream.h"

#include <epoxy/gl.h>

#include <cstring>

#include "engine/window/Processors.h"

namespace engine::gl {

namespace {

bool CanShare() {
    return IsDrawnByProcessors() && epoxy_has_gl_extension("GL_ARB_buffer_storage") &&
           epoxy_has_gl_extension("GL_ARB_base_instance");
}

}  // namespace

Stream::Stream(size_t itemSize) : itemSize(itemSize), isShared(CanShare()) {
    if (!isShared) return;
    constexpr GLbitfield Use = GL_MAP_WRITE_BIT | GL_MAP_PERSISTENT_BIT | GL_MAP_COHERENT_BIT;
    const GLsizeiptr size = static_cast<GLsizeiptr>(Most * itemSize);
    glGenBuffers(1, &shared);
    glBindBuffer(GL_COPY_WRITE_BUFFER, shared);
    glBufferStorage(GL_COPY_WRITE_BUFFER, size, nullptr, Use);
    memory = static_cast<char*>(glMapBufferRange(GL_COPY_WRITE_BUFFER, 0, size, Use));
}

Stream::~Stream() { glDeleteBuffers(1, &shared); }

size_t Stream::Add(const void* items, size_t count) {
    if (!isShared) {
        copied.Fill(items, count * itemSize);
        return 0;
    }
    if (next + count > Most) StartAgain();
    std::memcpy(memory + next * itemSize, items, count * itemSize);
    next += count;
    return next - count;
}

void Stream::PictureBegins() {
    if (next > Most / 2) StartAgain();
}

void Stream::StartAgain() {
    glFinish();  // what was drawn needs its items no more
    next = 0;
}

}  // namespace engine::gl
