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

void ModelBuilder::Solid(Vec3 size, Vec3 foot) { model.solids.push_back({foot + Vec3(0, size.y / 2, 0), size / 2}); }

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
