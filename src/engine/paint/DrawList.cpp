#include "engine/paint/DrawList.h"

#include <algorithm>

namespace engine {

namespace {

Rect Common(const Rect& a, const Rect& b) {
    const float left = Max(a.x, b.x), top = Max(a.y, b.y);
    return {left, top, Max(0, Min(a.x + a.width, b.x + b.width) - left), Max(0, Min(a.y + a.height, b.y + b.height) - top)};
}

bool Encloses(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.width <= outer.x + outer.width &&
           inner.y + inner.height <= outer.y + outer.height;
}

uint32_t Blend(uint32_t a, uint32_t b, float share) {
    uint32_t result = 0;
    for (int i = 0; i < 32; i += 8) {
        result |= static_cast<uint32_t>(Lerp(static_cast<float>(a >> i & 255), static_cast<float>(b >> i & 255), share) + 0.5f) << i;
    }
    return result;
}

/// A convex shape that is cut down edge by edge.
class Cutting {
public:
    explicit Cutting(const Vertex* corners) { std::copy_n(corners, count, points); }

    /// Keeps what lies where `distance` is positive.
    template <class Distance>
    void Cut(Distance distance) {
        Vertex kept[MaxPoints];
        int keptCount = 0;
        for (int i = 0; i < count; ++i) {
            const Vertex& from = points[i];
            const Vertex& to = points[(i + 1) % count];
            const float a = distance(from.position), b = distance(to.position);
            if (a >= 0) kept[keptCount++] = from;
            if ((a > 0 && b < 0) || (a < 0 && b > 0)) {
                const float share = a / (a - b);
                kept[keptCount++] = {Lerp(from.position, to.position, share), Lerp(from.texel, to.texel, share),
                                     Blend(from.color, to.color, share)};
            }
        }
        std::copy_n(kept, keptCount, points);
        count = keptCount;
    }

    static constexpr int MaxPoints = 20;  // a cut through a shape that crosses itself can add half of its points
    Vertex points[MaxPoints];
    int count = 4;
};

void Place(Vertex* from, Vertex* to, const Placement& placement) {
    if (placement.transform.IsMove()) {
        const Vec2 by = placement.transform.origin;
        for (Vertex* each = from; each != to; ++each) each->position += by;
    } else {
        for (Vertex* each = from; each != to; ++each) each->position = placement.transform.Point(each->position);
    }
    if (placement.alpha >= 1) return;
    const uint32_t share = static_cast<uint32_t>(placement.alpha * 256);
    for (Vertex* each = from; each != to; ++each) {
        each->color = (each->color & 0xFFFFFF) | (each->color >> 24) * share >> 8 << 24;
    }
}

}  // namespace

Placement Placement::Clipped(const Rect& rect) const {
    Placement result = *this;
    result.clip = Common(clip, transform.Around(rect));
    return result;
}

void DrawList::Clear() {
    vertices.clear();
    batches.clear();
    low = {1e9f, 1e9f};
    high = {-1e9f, -1e9f};
}

void DrawList::Include(Vec2 from, Vec2 to) {
    low = {Min(low.x, from.x), Min(low.y, from.y)};
    high = {Max(high.x, to.x), Max(high.y, to.y)};
}

void DrawList::EndBatch(uint32_t texture) {
    const uint32_t end = static_cast<uint32_t>(vertices.size());
    if (batches.empty() || batches.back().texture != texture) {
        batches.push_back({texture, end});
    } else {
        batches.back().end = end;
    }
}

void DrawList::Add(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d, uint32_t texture) {
    vertices.insert(vertices.end(), {a, b, c, d});
    for (const Vertex* corner : {&a, &b, &c, &d}) Include(corner->position, corner->position);
    EndBatch(texture);
}

void DrawList::AddRect(const Vertex& from, const Vertex& to, uint32_t texture) {
    const Vertex corners[] = {from,
                              {{to.position.x, from.position.y}, {to.texel.x, from.texel.y}, from.color},
                              {to.position, to.texel, from.color},
                              {{from.position.x, to.position.y}, {from.texel.x, to.texel.y}, from.color}};
    vertices.insert(vertices.end(), corners, corners + 4);
    Include(from.position, to.position);
    EndBatch(texture);
}

void DrawList::Append(const DrawList& piece, const Placement& placement) {
    if (piece.IsEmpty() || placement.alpha <= 0) return;
    const Vec2 size = piece.high - piece.low;
    const Rect covered = placement.transform.Around({piece.low.x, piece.low.y, size.x, size.y});
    const Rect seen = Common(covered, placement.clip);
    if (seen.width <= 0 || seen.height <= 0) return;

    const size_t first = vertices.size();
    vertices.insert(vertices.end(), piece.vertices.begin(), piece.vertices.end());
    Place(vertices.data() + first, vertices.data() + vertices.size(), placement);
    if (!Encloses(placement.clip, covered)) {
        CutFrom(first, piece.batches, placement.clip);
        return;
    }
    Include({covered.x, covered.y}, {covered.x + covered.width, covered.y + covered.height});
    for (const Batch& batch : piece.batches) {
        if (batches.empty() || batches.back().texture != batch.texture) batches.push_back(batch);
        batches.back().end = static_cast<uint32_t>(first) + batch.end;
    }
}

void DrawList::CutFrom(size_t first, const std::vector<Batch>& pieceBatches, const Rect& clip) {
    const std::vector<Vertex> whole(vertices.begin() + static_cast<std::ptrdiff_t>(first), vertices.end());
    vertices.resize(first);
    size_t i = 0;
    for (const Batch& batch : pieceBatches) {
        for (; i < batch.end; i += 4) {
            Cutting cutting(&whole[i]);
            cutting.Cut([&](Vec2 p) { return p.x - clip.x; });
            cutting.Cut([&](Vec2 p) { return clip.x + clip.width - p.x; });
            cutting.Cut([&](Vec2 p) { return p.y - clip.y; });
            cutting.Cut([&](Vec2 p) { return clip.y + clip.height - p.y; });
            const Vertex* const p = cutting.points;
            for (int k = 1; k + 1 < cutting.count; k += 2) {
                Add(p[0], p[k], p[k + 1], p[k + 2 < cutting.count ? k + 2 : k + 1], batch.texture);
            }
        }
    }
}

}  // namespace engine
