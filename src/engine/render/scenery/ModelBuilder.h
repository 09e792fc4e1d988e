#pragma once

#include <string_view>

#include "engine/math/Polygons.h"
#include "engine/render/models/Model.h"

namespace engine {

/// Puts a model together in code, in metres. Places are those of a part's underside.
class ModelBuilder {
public:
    /// On a layer only if something is solid: see Model::layer.
    explicit ModelBuilder(std::string name, std::string layer = {});

    /// Returns what Add... wants to know of it.
    unsigned char AddPaint(char letter, Color color, float glow = 0);

    /// The part can still be formed: its reference is good until the next one is added.
    Part& Box(unsigned char paint, Vec3 size, Vec3 foot, float rounding = 0.03f);
    Part& Cylinder(unsigned char paint, Vec3 size, Vec3 foot);
    /// `bay`: from window to window, across and up.
    void Wall(unsigned char paint, Vec3 size, Vec3 foot, Vec2 bay, Vec2 glass);
    /// Lies flat; `size` is its x and z.
    void Plate(unsigned char paint, Vec2 size, Vec3 center);
    /// A painted line on the ground.
    void Stripe(unsigned char paint, Vec3 from, Vec3 to, float width);
    void Solid(Vec3 size, Vec3 foot);
    /// Like a tent: its upper end has that share of its width and depth.
    void SolidPeak(Vec3 size, Vec3 foot, float share);
    /// Level ground of that shape as seen from above.
    void Ground(unsigned char paint, const Trapezoid& shape, float top, float thickness);
    void SolidGround(const Trapezoid& shape, float top, float thickness);
    /// That shape on that plane, and so far along its z.
    void SolidPrism(const Trapezoid& shape, const Matrix& plane, float thickness);
    /// A solid slope between the middles of its upper and lower edge, which are level. It reaches down to `bottom`.
    void Ramp(unsigned char paint, Vec3 from, Vec3 to, float width, float bottom);
    void AddLight(const Light& light);
    void SetContact(float darkness, float width);

    Model Finish();

private:
    Part& Add(Part::Shape shape, unsigned char paint, Vec3 size, Vec3 foot);
    void AddPrism(unsigned char paint, const Trapezoid& shape, const Matrix& plane, float thickness);

    Model model;
};

}  // namespace engine
