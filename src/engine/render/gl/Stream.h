#pragma once

#include <cstddef>

#include "engine/render/gl/Buffer.h"

namespace engine::gl {

/// Items that shaders need for one call only. Where processors draw, they lie in memory that the driver's own thread
/// reads while this one goes on; it would have to wait for a copy.
class Stream {
public:
    /// Each item has that many bytes.
    explicit Stream(size_t itemSize);
    ~Stream();
    Stream(const Stream&) = delete;

    unsigned Id() const { return isShared ? shared : copied.Id(); }
    /// Whether items may begin anywhere in the buffer.
    bool IsShared() const { return isShared; }
    static constexpr size_t Most = 1 << 16;  ///< items at a time
    /// Answers where they begin, in items.
    size_t Add(const void* items, size_t count);
    /// Makes room when it costs least.
    void PictureBegins();

private:
    void StartAgain();

    const size_t itemSize;
    const bool isShared;
    Buffer copied;
    unsigned shared = 0;
    char* memory = nullptr;
    size_t next = 0;  // item
};

}  // namespace engine::gl
