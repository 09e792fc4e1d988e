#include "engine/render/parts/HiddenTest.h"

#include <algorithm>

#include "engine/render/camera/View.h"

namespace engine {

void HiddenTest::Start(const View& view) {
    works = !view.IsOrthographic();
    if (!works) return;
    toView = Matrix::From(view.position, view.rotation).Inverse();
    const Vec2 half = view.HalfExtent(1);
    scale = {Width / 2 / half.x, Height / 2 / half.y};
    nearPlane = view.nearPlane;
    nearness.assign(Width * Height, 0);
}

void HiddenTest::Add(const Matrix& place, Vec3 half) {
    if (!works) return;
    const Matrix box = toView * place;
    const Vec3 axes[] = {box.right * half.x, box.up * half.y, box.forward * half.z};
    for (int axis = 0; axis < 3; ++axis) {
        const Vec3 across = axes[(axis + 1) % 3], along = axes[(axis + 2) % 3];
        for (const Vec3 outward : {axes[axis], -axes[axis]}) {
            const Vec3 face = box.origin + outward;
            if (Dot(outward, face) >= 0) continue;  // looks away
            AddFace({face - across - along, face + across - along, face + across + along, face - across + along});
        }
    }
}

/// Corners as the eye sees them; cuts off what lies behind it.
void HiddenTest::AddFace(const Vec3 (&corners)[4]) {
    Corners seen;
    for (int i = 0; i < 4; ++i) {
        const Vec3 a = corners[i], b = corners[(i + 1) % 4];
        const auto add = [&](Vec3 point) {
            seen.push_back(
                {Width / 2 + point.x / point.z * scale.x, Height / 2 + point.y / point.z * scale.y, 1 / point.z});
        };
        if (a.z >= nearPlane) add(a);
        if ((a.z >= nearPlane) != (b.z >= nearPlane)) add(Lerp(a, b, (nearPlane - a.z) / (b.z - a.z)));
    }
    if (seen.size() >= 3) Fill(seen);
}

void HiddenTest::Fill(const Corners& corners) {
    // 1 / depth changes evenly over the picture: find by how much.
    const Vec3 a = corners[1] - corners[0], b = corners[2] - corners[0];
    const float area = a.x * b.y - a.y * b.x;
    if (std::fabs(area) < 1e-3f) return;
    const float perX = (a.z * b.y - b.z * a.y) / area, perY = (b.z * a.x - a.z * b.x) / area;
    const float start =
        corners[0].z - perX * corners[0].x - perY * corners[0].y - (std::fabs(perX) + std::fabs(perY)) / 2;

    float low = corners[0].y, high = low;
    for (const Vec3 corner : corners) low = std::fmin(low, corner.y), high = std::fmax(high, corner.y);
    // Pixels count whose middle is covered, so that no gaps show between neighbours; IsCovered makes up for it.
    const int first = std::max(0, static_cast<int>(std::ceil(low - 0.5f)));
    const int end = std::min(Height, static_cast<int>(std::floor(high + 0.5f)));
    for (int row = first; row < end; ++row) {
        const float middle = static_cast<float>(row) + 0.5f;
        float left = 0, right = Width;
        for (size_t i = 0; i < corners.size(); ++i) {
            const Vec3 from = corners[i], to = corners[(i + 1) % corners.size()];
            if (std::fabs(to.y - from.y) < 1e-4f) continue;
            const bool goesUp = (to.y > from.y) == (area > 0);  // then the face is on its left
            const float x = from.x + (middle - from.y) * (to.x - from.x) / (to.y - from.y);
            if (goesUp) {
                right = std::fmin(right, x);
            } else {
                left = std::fmax(left, x);
            }
        }
        const int from = static_cast<int>(std::ceil(left - 0.5f)), to = static_cast<int>(std::floor(right + 0.5f));
        float* const pixels = &nearness[static_cast<size_t>(row) * Width];
        const float rowStart = start + perY * middle + perX * 0.5f;
        for (int x = from; x < to; ++x) pixels[x] = std::max(pixels[x], rowStart + perX * static_cast<float>(x));
    }
}

bool HiddenTest::Hides(Vec3 center, float radius) const {
    if (!works) return false;
    const Vec3 seen = toView.Point(center);
    const float nearest = seen.z - radius;
    if (nearest <= nearPlane) return false;
    // The ball's outline reaches a little further than its radius at the depth of its middle.
    const Vec2 middle(Width / 2 + seen.x / seen.z * scale.x, Height / 2 + seen.y / seen.z * scale.y);
    const Vec2 reach = scale * (radius / nearest * 1.2f);
    return IsCovered(middle - reach, middle + reach, nearest);
}

bool HiddenTest::Hides(const Matrix& place, const Bounds& box) const {
    if (!works) return false;
    const Matrix toBox = toView * place;
    Vec2 low(1e9f, 1e9f), high(-1e9f, -1e9f);
    float nearest = 1e9f;
    for (int i = 0; i < 8; ++i) {
        const Vec3 way(i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f);
        const Vec3 corner = toBox.Point(box.center + box.half * way);
        if (corner.z <= nearPlane) return false;
        const Vec2 at(Width / 2 + corner.x / corner.z * scale.x, Height / 2 + corner.y / corner.z * scale.y);
        low = {std::fmin(low.x, at.x), std::fmin(low.y, at.y)};
        high = {std::fmax(high.x, at.x), std::fmax(high.y, at.y)};
        nearest = std::fmin(nearest, corner.z);
    }
    return IsCovered(low, high, nearest);
}

/// Looks one pixel further, because half covered ones count as covered.
bool HiddenTest::IsCovered(Vec2 low, Vec2 high, float nearest) const {
    const int left = std::max(0, static_cast<int>(std::floor(low.x)) - 1);
    const int right = std::min(Width - 1, static_cast<int>(std::floor(high.x)) + 1);
    const int first = std::max(0, static_cast<int>(std::floor(low.y)) - 1);
    const int last = std::min(Height - 1, static_cast<int>(std::floor(high.y)) + 1);
    for (int row = first; row <= last; ++row) {
        const float* const pixels = &nearness[static_cast<size_t>(row) * Width];
        for (int column = left; column <= right; ++column) {
            if (pixels[column] * nearest <= 1) return false;
        }
    }
    return true;
}

}  // namespace engine
