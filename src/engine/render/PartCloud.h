#pragma once

#include <vector>

#include "engine/render/Model.h"
#include "engine/render/PartData.h"
#include "engine/render/Roster.h"

namespace engine {

class Stage;

/// Loose solids that change from frame to frame: sparks, smoke, splinters.
class PartCloud : public Member<PartCloud> {
public:
    explicit PartCloud(Stage& stage);

    Part::Shape shape = Part::Shape::Ball;
    int layer = 0;
    std::vector<PartData> parts;
};

}  // namespace engine
