#pragma once

#include "engine/objects/Component.h"
#include "engine/physics/LayerMask.h"

namespace engine {

/// Lets the figure of the animator beside it step onto kerbs and stairs: a foot gets there before the body does.
class FootPlacement final : public Component {
    COMPONENT()

    LayerMask FIELD(ground, LayerMask::Visible());
    float FIELD(highest, 0.35f, "m", {0, 2});  ///< step

    void OnAfterFrame() override;
    float StepUnder(const Object& foot) const;

    float lifts[2] = {};  // m, of the left and the right foot
};

}  // namespace engine
