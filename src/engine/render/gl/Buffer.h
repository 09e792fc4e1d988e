#pragma once

#include <cstddef>

namespace engine::gl {

/// Memory that shaders read from.
class Buffer {
public:
    Buffer();
    ~Buffer();
    Buffer(const Buffer&) = delete;

    unsigned Id() const { return id; }
    /// Takes the place of what was there.
    void Fill(const void* data, size_t size);

private:
    unsigned id = 0;
};

}  // namespace engine::gl
