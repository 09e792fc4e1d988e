#include "engine/render/gl/Buffer.h"

#include <epoxy/gl.h>

namespace engine::gl {

Buffer::Buffer() { glGenBuffers(1, &id); }
Buffer::~Buffer() { glDeleteBuffers(1, &id); }

void Buffer::Fill(const void* data, size_t size) {
    // Nothing but the copy target is touched, so that no vertex array notices.
    glBindBuffer(GL_COPY_WRITE_BUFFER, id);
    glBufferData(GL_COPY_WRITE_BUFFER, static_cast<GLsizeiptr>(size), data, GL_STREAM_DRAW);
}

}  // namespace engine::gl
