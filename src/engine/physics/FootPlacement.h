#pragma once

#include "engine/objects/Component.h"
#include "engine/physics/LayerMask.h"
#include "engine/physics/PlantedFoot.h"

namespace engine {

class Animator;

/// Leads the feet of the animator beside it: they stay where they stand, and step onto kerbs and stairs before the body
/// gets there.
class FootPlacement final : public Component {
    COMPONENT()

    LayerMask FIELD(ground, LayerMask::Visible());
    float FIELD(highest, 0.35f, "m", {0, 2});  ///< step; 0: the ground is flat wherever he goes

    struct Foot {
        float lift = 0;  // m
        PlantedFoot planted;
    };

    void OnAfterFrame() override;
    float StepUnder(const Object& foot) const;
    Vec3 Plant(Animator& animator, bool isRight, const Object& foot);

    Foot feet[2];  // left, right
    Vec3 placeBefore;
    bool isAtRest = false;
};

}  // namespace engine
