#pragma once

#include <vector>

#include "engine/render/Roster.h"
#include "engine/render/models/Model.h"
#include "engine/render/parts/PartData.h"

namespace engine {

class Stage;

/// A soft shine in the air; at night it lights the ground too.
struct LooseLight {
    Vec3 at;
    float radius = 0;  ///< m
    Color color;       ///< its opacity is how bright it is
};

/// Loose solids and lights that change from frame to frame: sparks, smoke, splinters.
class PartCloud : public Member<PartCloud> {
public:
    explicit PartCloud(Stage& stage);

    Part::Shape shape = Part::Shape::Ball;
    int layer = 0;
    std::vector<PartData> parts;
    std::vector<LooseLight> lights;
};

}  // namespace engine
