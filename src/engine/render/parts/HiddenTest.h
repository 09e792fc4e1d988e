#pragma once

#include <vector>

#include "engine/math/Bounds.h"

namespace engine {

struct View;

/// Finds out what large boxes hide together: a coarse picture of how near they are, drawn without a graphics card.
class HiddenTest {
public:
    /// Forgets all boxes. Flat views hide nothing.
    void Start(const View& view);
    /// A solid box of that half size.
    void Add(const Matrix& place, Vec3 half);
    // Whether the boxes hide the whole of it. In doubt it is seen.
    bool Hides(Vec3 center, float radius) const;
    bool Hides(const Matrix& place, const Bounds& box) const;

private:
    static constexpr int Width = 320, Height = 180;
    /// x and y in pixels of the coarse picture, z: 1 / depth.
    using Corners = std::vector<Vec3>;

    void AddFace(const Vec3 (&corners)[4]);
    void Fill(const Corners& corners);
    bool IsCovered(Vec2 low, Vec2 high, float nearest) const;

    Matrix toView;
    Vec2 scale;  ///< pixels per unit of x / depth
    float nearPlane = 0.3f;
    bool works = false;
    std::vector<float> nearness;  // 1 / depth of the nearest box that covers a whole pixel
};

}  // namespace engine
