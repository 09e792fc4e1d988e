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

/// The corners in the order in which they lie around the shape.
struct Quad {
    Vertex corners[4];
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
        uint32_t end;      ///< the first quad that belongs to it no more
    };

    void Clear();
    void Add(const Quad& quad, uint32_t texture = 0);
    /// Upright, in one colour. Thousands of letters come this way: everything is handed over in registers.
    void AddRect(Vec2 from, Vec2 to, Vec2 fromTexel, Vec2 toTexel, uint32_t color, uint32_t texture = 0) {
        Vertex* const corners = quads.emplace_back().corners;
        corners[0] = {from, fromTexel, color};
        corners[1] = {{to.x, from.y}, {toTexel.x, fromTexel.y}, color};
        corners[2] = {to, toTexel, color};
        corners[3] = {{from.x, to.y}, {fromTexel.x, toTexel.y}, color};
        Include(from, to);
        ExtendBatch(texture, quads.size());
    }
    /// What lies outside of the placement's clip rectangle is left out.
    void Append(const DrawList& piece, const Placement& placement);

    bool IsEmpty() const { return quads.empty(); }
    const std::vector<Quad>& Quads() const { return quads; }
    const std::vector<Batch>& Batches() const { return batches; }

private:
    void Include(Vec2 from, Vec2 to) {
        low = {Min(low.x, from.x), Min(low.y, from.y)};
        high = {Max(high.x, to.x), Max(high.y, to.y)};
    }
    void ExtendBatch(uint32_t texture, size_t end) {
        if (batches.empty() || batches.back().texture != texture) batches.push_back({texture, 0});
        batches.back().end = static_cast<uint32_t>(end);
    }
    void CutFrom(size_t first, const std::vector<Batch>& pieceBatches, const Rect& clip);
    void AddCut(const Quad& quad, const Rect& clip);

    std::vector<Quad> quads;
    std::vector<Batch> batches;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};  // everything lies between them
};

}  // namespace engine
