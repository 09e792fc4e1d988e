/*
 * Gathers quads in one list and groups neighbours of the same texture into batches, each of which
 * stores only where it ends. Append copies another list behind the present quads, places the
 * copies and then either takes over the batches or, where the clip cuts into the piece, cuts quad
 * by quad. The bounds kept along the way let it drop a whole piece, or skip the cutting, without
 * looking at single quads.
 */
#include "engine/paint/DrawList.h"

#include <algorithm>

namespace engine {

namespace {

// Rectangles that lie apart give a size of 0, not a negative one: 0 to 10 and 20 to 30 give left
// 20 and width 0.
Rect Common(const Rect& a, const Rect& b) {
    const float left = Max(a.x, b.x), top = Max(a.y, b.y);
    return {left, top, Max(0, Min(a.x + a.width, b.x + b.width) - left),
            Max(0, Min(a.y + a.height, b.y + b.height) - top)};
}

// Shared edges count as enclosed.
bool Encloses(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.width <= outer.x + outer.width &&
           inner.y + inner.height <= outer.y + outer.height;
}

// Mixes each of the four bytes on its own; the 0.5 rounds to the nearest, so halfway from 0 to 255
// is 128.
uint32_t Blend(uint32_t a, uint32_t b, float share) {
    uint32_t result = 0;
    for (int i = 0; i < 32; i += 8) {
        result |= static_cast<uint32_t>(
                      Lerp(static_cast<float>(a >> i & 255), static_cast<float>(b >> i & 255), share) + 0.5f)
                  << i;
    }
    return result;
}

/// Some buttons are as large as the screen and only feel: without a graphics card each such layer costs as much as one
/// that shows.
bool IsClear(const Quad& quad) {
    // The top byte is the opacity. One corner that shows is enough to keep the quad, as its colour
    // reaches into the shape.
    return std::ranges::all_of(quad.corners, [](const Vertex& corner) { return corner.color >> 24 == 0; });
}

/// A convex shape that is cut down edge by edge.
class Cutting {
public:
    explicit Cutting(const Quad& quad) { std::copy_n(quad.corners, count, points); }

    /// Keeps what lies where `distance` is positive.
    template <class Distance>
    void Cut(Distance distance) {
        // Goes into a second array because the loop still reads the old points while it writes the
        // new ones.
        Vertex kept[MaxPoints];
        int keptCount = 0;
        for (int i = 0; i < count; ++i) {
            const Vertex& from = points[i];
            const Vertex& to = points[(i + 1) % count];
            const float a = distance(from.position), b = distance(to.position);
            if (a >= 0) kept[keptCount++] = from;
            // Strict on both sides: a point that lies right on the edge is already kept above and
            // must not come twice. It also keeps a - b from being 0.
            if ((a > 0 && b < 0) || (a < 0 && b > 0)) {
                // With a = 3 and b = -1 the edge is crossed at 3 / 4 of the way.
                const float share = a / (a - b);
                kept[keptCount++] = {Lerp(from.position, to.position, share), Lerp(from.texel, to.texel, share),
                                     Blend(from.color, to.color, share)};
            }
        }
        std::copy_n(kept, keptCount, points);
        count = keptCount;
    }

    // Four cuts lead from 4 points to at most 6, 9, 13 and 19.
    static constexpr int MaxPoints = 20;  // a cut through a shape that crosses itself can add half of its points
    Vertex points[MaxPoints];
    int count = 4;
};

/// Gives each corner its place and colour on the canvas.
class Placer {
public:
    explicit Placer(const Placement& placement)
        : transform(placement.transform),
          isMove(transform.IsMove()),
          alpha(static_cast<uint32_t>(Min(placement.alpha, 1) * 256)) {}

    void Place(Quad& quad) const {
        for (Vertex& corner : quad.corners) {
            // A mere move needs only an addition for each corner.
            corner.position = isMove ? corner.position + transform.origin : transform.Point(corner.position);
            // 256 stands for fully opaque and leaves the colour as it is. Otherwise an opacity of
            // 255 at alpha 128 becomes 255 * 128 >> 8 = 127; shifting down before up drops the
            // fraction, which would otherwise run into the colour below.
            if (alpha < 256) corner.color = (corner.color & 0xFFFFFF) | (corner.color >> 24) * alpha >> 8 << 24;
        }
    }

private:
    const Transform2D transform;
    const bool isMove;
    const uint32_t alpha;  // of 256
};

}  // namespace

Placement Placement::Clipped(const Rect& rect) const {
    Placement result = *this;
    // The new rectangle is in the placement's own coordinates and the clip on the canvas, so it is
    // transformed first. The result can only shrink: a child never shows outside of its parent's
    // clip.
    result.clip = Common(clip, transform.Around(rect));
    return result;
}

void DrawList::Clear() {
    quads.clear();
    batches.clear();
    // Turned inside out, so that the first shape sets both corners.
    low = {1e9f, 1e9f};
    high = {-1e9f, -1e9f};
}

void DrawList::Add(const Quad& quad, uint32_t texture) {
    // Leaves the bounds and batches untouched too, so a list of nothing but clear quads stays
    // empty.
    if (IsClear(quad)) return;
    quads.push_back(quad);
    for (const Vertex& corner : quad.corners) Include(corner.position, corner.position);
    ExtendBatch(texture, quads.size());
}

void DrawList::Append(const DrawList& piece, const Placement& placement) {
    // An empty piece has its bounds inside out and must not get as far as the size below. `piece`
    // must be another list than this one, since its quads are inserted into ours.
    if (piece.IsEmpty() || placement.alpha <= 0) return;
    const Vec2 size = piece.high - piece.low;
    const Rect covered = placement.transform.Around({piece.low.x, piece.low.y, size.x, size.y});
    const Rect seen = Common(covered, placement.clip);
    if (seen.width <= 0 || seen.height <= 0) return;

    const Placer placer(placement);
    const size_t first = quads.size();
    quads.insert(quads.end(), piece.quads.begin(), piece.quads.end());
    for (size_t i = first; i < quads.size(); ++i) placer.Place(quads[i]);
    if (Encloses(placement.clip, covered)) {
        // A batch ends at a place in its own list: with 10 quads here before, an end of 4 becomes
        // 14. The first one joins our last batch if the texture is the same.
        for (const Batch& batch : piece.batches) ExtendBatch(batch.texture, first + batch.end);
    } else {
        CutFrom(first, piece.batches, placement.clip);
    }
    // The visible part of the piece's bounds, which may be larger than what is really painted
    // there but never leaves something out.
    Include({seen.x, seen.y}, {seen.x + seen.width, seen.y + seen.height});
}

void DrawList::CutFrom(size_t first, const std::vector<Batch>& pieceBatches, const Rect& clip) {
    // One quad can become none or several, so the placed quads are set aside and the list is built
    // anew from `first` on.
    const std::vector<Quad> whole(quads.begin() + static_cast<std::ptrdiff_t>(first), quads.end());
    quads.resize(first);
    size_t i = 0;
    for (const Batch& batch : pieceBatches) {
        while (i < batch.end) AddCut(whole[i++], clip);
        // The ends are counted afresh, as those of the piece no longer fit. A batch that has lost
        // all its quads may remain with nothing in it.
        ExtendBatch(batch.texture, quads.size());
    }
}

void DrawList::AddCut(const Quad& quad, const Rect& clip) {
    const float right = clip.x + clip.width, bottom = clip.y + clip.height;
    const auto all = [&](auto isTrue) {
        return isTrue(quad.corners[0].position) && isTrue(quad.corners[1].position) &&
               isTrue(quad.corners[2].position) && isTrue(quad.corners[3].position);
    };
    // Most of the work is saved for quads that lie wholly inside; they also keep their four
    // corners unchanged.
    if (all([&](Vec2 p) { return p.x >= clip.x && p.x <= right && p.y >= clip.y && p.y <= bottom; })) {
        quads.push_back(quad);
        return;
    }
    Cutting cutting(quad);
    // Each distance is positive on the inner side of its edge. When a cut leaves no points, the
    // later ones do nothing.
    cutting.Cut([&](Vec2 p) { return p.x - clip.x; });
    cutting.Cut([&](Vec2 p) { return right - p.x; });
    cutting.Cut([&](Vec2 p) { return p.y - clip.y; });
    cutting.Cut([&](Vec2 p) { return bottom - p.y; });
    const Vertex* const p = cutting.points;
    // Lays a fan around the first point, two triangles to a quad. Six points give 0 1 2 3 and 0 3
    // 4 5; where the count is odd, the last quad repeats its last point and is a triangle. Fewer
    // than three points give nothing.
    for (int i = 1; i + 1 < cutting.count; i += 2) {
        quads.push_back({{p[0], p[i], p[i + 1], p[i + 2 < cutting.count ? i + 2 : i + 1]}});
    }
}

}  // namespace engine
