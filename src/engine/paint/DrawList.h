#pragma once

#include <cstdint>
#include <vector>

#include "engine/paint/Transform2D.h"

namespace engine {

struct Vertex {
    Vec2 position;       ///< px from the upper left corner of what is drawn on; y points down
    Vec2 texel;          ///< px in the atlas, or a share of the batch's own texture
    uint32_t color = 0;  ///< 0xAABBGGRR, not multiplied by its opacity
};

/// How a painted piece is put on a canvas. A widget hands its own to its children, changed as they need it.
struct Placement {
    static constexpr Rect Everywhere{-1e6f, -1e6f, 2e6f, 2e6f};

    Transform2D transform;
    float alpha = 1;
    Rect clip = Everywhere;  ///< px, on the canvas

    /// Also cut by a rectangle that is moved and scaled, but not turned, like what it contains.
    Placement Clipped(const Rect& rect) const;
};

/// Painted rectangles, letters and polygons, ready to be drawn: nothing but four-cornered shapes, so that a whole
/// canvas is a handful of calls. A widget keeps one as long as it looks the same.
class DrawList {
public:
    /// Shapes that follow each other and show the same texture.
    struct Batch {
        uint32_t texture;  ///< the renderer's name for it; 0 is the atlas
        uint32_t end;      ///< the first vertex that belongs to it no more
    };

    void Clear();
    /// The four corners in the order in which they lie around the shape.
    void Add(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d, uint32_t texture = 0);
    /// Upright, from its upper left corner to its lower right one, in one colour.
    void AddRect(const Vertex& from, const Vertex& to, uint32_t texture = 0);
    /// What lies outside of the placement's clip rectangle is left out.
    void Append(const DrawList& piece, const Placement& placement);

    bool IsEmpty() const { return vertices.empty(); }
    const std::vector<Vertex>& Vertices() const { return vertices; }
    const std::vector<Batch>& Batches() const { return batches; }

private:
    void Include(Vec2 low, Vec2 high);
    void EndBatch(uint32_t texture);
    void CutFrom(size_t first, const std::vector<Batch>& pieceBatches, const Rect& clip);

    std::vector<Vertex> vertices;
    std::vector<Batch> batches;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};  // everything lies between them
};

}  // namespace engine
