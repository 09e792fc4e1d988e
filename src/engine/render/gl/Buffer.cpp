#include "engine/render/gl/Buffer.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine::gl {

Buffer::Buffer() { glGenBuffers(1, &id); }
Buffer::~Buffer() { glDeleteBuffers(1, &id); }

void Buffer::Fill(const void* data, size_t size) {
    // Nothing but the copy target is touched, so that no vertex array notices.
    glBindBuffer(GL_COPY_WRITE_BUFFER, id);
    glBufferData(GL_COPY_WRITE_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_STREAM_DRAW);
    // A driver with a thread of its own takes small pieces without waiting.
    constexpr size_t Most = 4096;
    for (size_t from = 0; from < size; from += Most) {
        glBufferSubData(GL_COPY_WRITE_BUFFER, static_cast<GLintptr>(from),
                        static_cast<GLsizeiptr>(std::min(size - from, Most)), static_cast<const char*>(data) + from);
    }
}

}  // namespace engine::gl
