#pragma once

#include <vector>

#include "engine/math/Vec2.h"

namespace engine {

using Outline = std::vector<Vec2>;

/// Flat land between two parallel edges along x.
struct Trapezoid {
    float low = 0, high = 0;            ///< y of the two edges
    float lowLeft = 0, lowRight = 0;    ///< x of the ends of the lower one
    float highLeft = 0, highRight = 0;  ///< and of the upper one

    float Area() const { return (high - low) * (lowRight - lowLeft + highRight - highLeft) / 2; }
    bool IsRectangle() const;
};

/// An area of any shape, also with holes or in several pieces. Exact to a millimetre.
class Polygons {
public:
    enum class Corners { Sharp, Round };

    Polygons() = default;
    /// Overlapping outlines make one area, whichever way round they run.
    explicit Polygons(const std::vector<Outline>& shapes);
    static Polygons Rectangle(Vec2 low, Vec2 high);
    /// A line with a width, and square ends.
    static Polygons Line(const Outline& middle, float width);

    /// Anticlockwise, those of holes clockwise.
    const std::vector<Outline>& Outlines() const { return outlines; }
    bool IsEmpty() const { return outlines.empty(); }
    float Area() const;
    bool Contains(Vec2 point) const;

    Polygons operator+(const Polygons& other) const;  ///< what lies in one of them or both
    Polygons operator-(const Polygons& other) const;
    Polygons operator&(const Polygons& other) const;  ///< what lies in both
    /// Grown on all sides, or below 0 shrunk.
    Polygons Wider(float by, Corners corners = Corners::Sharp) const;

    /// Its connected pieces, with their holes.
    std::vector<Polygons> Pieces() const;
    /// The same area in pieces without dents.
    std::vector<Trapezoid> Divide() const;

private:
    std::vector<Outline> outlines;
};

}  // namespace engine
