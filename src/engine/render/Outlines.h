#pragma once

#include "engine/math/Color.h"
#include "engine/math/Quat.h"
#include "engine/render/particles/PartCloud.h"

namespace engine {

/// Boxes and spheres of wire in the world, for who builds a game: what a sensor reaches, where a zone ends. They last
/// for one frame; while they are off, nobody needs to add any.
class Outlines {
public:
    explicit Outlines(Stage& stage) : wires(stage) { wires.shape = Part::Shape::Box; }

    bool AreShown() const { return areShown; }
    void Show(bool value) { areShown = value; }

    void AddBox(Vec3 center, Quat rotation, Vec3 size, Color color);
    void AddSphere(Vec3 center, float radius, Color color);
    void Clear() { wires.parts.clear(); }

private:
    void AddWire(Vec3 from, Vec3 to, Color color);

    PartCloud wires;
    bool areShown = false;
};

}  // namespace engine
