#include "engine/render/scenery/ModelBuilder.h"

namespace engine {

ModelBuilder::ModelBuilder(std::string name, std::string layer) {
    model.name = std::move(name);
    model.layer = std::move(layer);
    model.joints = {{"Body", -1, {}}};
}

unsigned char ModelBuilder::AddPaint(char letter, Color color, float glow) {
    model.paints.push_back({letter, color, glow});
    return static_cast<unsigned char>(model.paints.size() - 1);
}

Part& ModelBuilder::Add(Part::Shape shape, unsigned char paint, Vec3 size, Vec3 foot) {
    Part part;
    part.shape = shape;
    part.paint = paint;
    part.half = size / 2;
    part.place.origin = foot + Vec3(0, size.y / 2, 0);
    model.parts.push_back(part);
    return model.parts.back();
}

Part& ModelBuilder::Box(unsigned char paint, Vec3 size, Vec3 foot, float rounding) {
    Part& part = Add(Part::Shape::Box, paint, size, foot);
    part.rounding = rounding;
    return part;
}

Part& ModelBuilder::Cylinder(unsigned char paint, Vec3 size, Vec3 foot) {
    Part& part = Add(Part::Shape::Cylinder, paint, size, foot);
    part.rounding = 0.03f;
    return part;
}

void ModelBuilder::Wall(unsigned char paint, Vec3 size, Vec3 foot, Vec2 bay, Vec2 glass) {
    Part& part = Add(Part::Shape::Wall, paint, size, foot);
    part.top = bay;
    part.shift = glass;
}

void ModelBuilder::Plate(unsigned char paint, Vec2 size, Vec3 center) {
    Add(Part::Shape::Plate, paint, {size.x, 0, size.y}, center);
}

void ModelBuilder::Stripe(unsigned char paint, Vec3 from, Vec3 to, float width) {
    Part& part = Add(Part::Shape::Plate, paint, {width, 0, Distance(from, to)}, {});
    part.place = Matrix::From((from + to) / 2, Quat::Look(to - from));
}

void ModelBuilder::Solid(Vec3 size, Vec3 foot) { model.solids.push_back({foot + Vec3(0, size.y / 2, 0), size / 2}); }

void ModelBuilder::SolidPeak(Vec3 size, Vec3 foot, float share) {
    Part part;
    part.half = size / 2;
    part.place.origin = foot + Vec3(0, size.y / 2, 0);
    part.top = {share, share};
    model.hulls.push_back(part.AsHull());
}

/// The shape lies in the plane of `right` and `up`; from there the solid reaches along `forward`.
void ModelBuilder::AddPrism(unsigned char paint, const Trapezoid& shape, const Matrix& plane, float thickness) {
    const float low = shape.lowRight - shape.lowLeft, high = shape.highRight - shape.highLeft;
    const float lowMiddle = (shape.lowLeft + shape.lowRight) / 2, highMiddle = (shape.highLeft + shape.highRight) / 2;
    const float middle = (shape.low + shape.high) / 2;
    // A part's upper end may be a point, its lower one may not: the longer edge lies below.
    const bool turned = high > low;
    const float side = turned ? -1.0f : 1.0f, base = turned ? high : low;
    Part part;
    part.paint = paint;
    part.half = {base / 2, (shape.high - shape.low) / 2, thickness / 2};
    part.top.x = (turned ? low : high) / base;
    part.shift.x = highMiddle - lowMiddle;
    part.place = {plane.right * side, plane.up * side, plane.forward,
                  plane.Point({turned ? highMiddle : lowMiddle, middle, thickness / 2})};
    model.parts.push_back(part);
}

void ModelBuilder::SolidPrism(const Trapezoid& shape, const Matrix& plane, float thickness) {
    Hull hull;
    for (int i = 0; i < 8; ++i) {
        const bool isRight = i & 1, isHigh = i & 2;
        const float x =
            isHigh ? (isRight ? shape.highRight : shape.highLeft) : (isRight ? shape.lowRight : shape.lowLeft);
        hull.corners[i] = plane.Point({x, isHigh ? shape.high : shape.low, i & 4 ? thickness : 0});
    }
    model.hulls.push_back(hull);
}

namespace {

Matrix Lying(float height) { return {Vec3::Right(), Vec3::Forward(), -Vec3::Up(), {0, height, 0}}; }

}  // namespace

void ModelBuilder::Ground(unsigned char paint, const Trapezoid& shape, float top, float thickness) {
    constexpr float Overlap = 0.01f;  // so that no light shows between neighbours
    const Trapezoid wider{shape.low - Overlap,      shape.high + Overlap,     shape.lowLeft - Overlap,
                          shape.lowRight + Overlap, shape.highLeft - Overlap, shape.highRight + Overlap};
    AddPrism(paint, wider, Lying(top), thickness);
}

void ModelBuilder::SolidGround(const Trapezoid& shape, float top, float thickness) {
    if (!shape.IsRectangle()) return SolidPrism(shape, Lying(top), thickness);
    Solid({shape.lowRight - shape.lowLeft, thickness, shape.high - shape.low},
          {(shape.lowLeft + shape.lowRight) / 2, top - thickness, (shape.low + shape.high) / 2});
}

void ModelBuilder::Ramp(unsigned char paint, Vec3 from, Vec3 to, float width, float bottom) {
    const Vec3 along = (to - from).Flat().Normalized(), right = Cross(Vec3::Up(), along);
    const Trapezoid side{0, Distance(from.Flat(), to.Flat()), bottom, from.y, bottom, to.y};
    const Matrix plane{Vec3::Up(), along, right, from.Flat() - right * (width / 2)};
    AddPrism(paint, side, plane, width);
    SolidPrism(side, plane, width);
}

void ModelBuilder::AddLight(const Light& light) { model.lights.push_back(light); }

void ModelBuilder::SetContact(float darkness, float width) {
    model.contact.darkness = darkness;
    model.contact.width = width;
}

Model ModelBuilder::Finish() {
    model.Measure();
    return std::move(model);
}

}  // namespace engine
