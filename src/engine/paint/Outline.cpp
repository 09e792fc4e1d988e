#include "engine/paint/Outline.h"

namespace engine {

namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

bool IsInside(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}

/// Whether the corner sticks out and no other corner lies in its triangle.
bool IsEar(const Outline& outline, const std::vector<uint32_t>& left, size_t i) {
    const size_t count = left.size();
    const Vec2 a = outline[left[(i + count - 1) % count]], b = outline[left[i]], c = outline[left[(i + 1) % count]];
    if (Cross(b - a, c - b) <= 0) return false;
    for (uint32_t other : left) {
        const Vec2 p = outline[other];
        if (!(p == a) && !(p == b) && !(p == c) && IsInside(p, a, b, c)) return false;
    }
    return true;
}

}  // namespace

Outline Clockwise(const Outline& points) {
    Outline result;
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        const Vec2 next = points[(i + 1) % points.size()];
        if (points[i] == next) continue;
        area += Cross(points[i], next);
        result.push_back(points[i]);
    }
    if (area < 0) return {result.rbegin(), result.rend()};
    return result;
}

Outline Moved(const Outline& outline, const std::vector<float>& distances) {
    constexpr float Sharpest = 0.2f;
    const size_t count = outline.size();
    Outline result(count);
    for (size_t i = 0; i < count; ++i) {
        const size_t last = (i + count - 1) % count;
        const Vec2 before = (outline[i] - outline[last]).Normalized();
        const Vec2 after = (outline[(i + 1) % count] - outline[i]).Normalized();
        // The corner slides along both edges until each of them has moved far enough.
        const float bend = Cross(before, after);
        if (bend * bend < Sharpest * Sharpest) {
            const Vec2 normal = Vec2(before.y + after.y, -before.x - after.x).Normalized();
            result[i] = outline[i] + normal * distances[i];
        } else {
            result[i] = outline[i] + (before * distances[i] - after * distances[last]) / bend;
        }
    }
    return result;
}

std::vector<uint32_t> Triangulate(const Outline& outline) {
    std::vector<uint32_t> left(outline.size()), triangles;
    for (uint32_t i = 0; i < left.size(); ++i) left[i] = i;
    size_t at = 0, failed = 0;
    while (left.size() >= 3 && failed < left.size()) {
        at %= left.size();
        if (!IsEar(outline, left, at)) {
            ++at, ++failed;
            continue;
        }
        const size_t count = left.size();
        triangles.insert(triangles.end(), {left[(at + count - 1) % count], left[at], left[(at + 1) % count]});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(at));
        failed = 0;
    }
    return triangles;
}

}  // namespace engine
