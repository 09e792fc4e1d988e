#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

class TreadmillObject final : public Component {
    DECLARE_COMPONENT()
    Ref<Object> FIELD(runPosition);  ///< on its belt, looking where one runs
    Ref<Object> FIELD(stripes);      ///< of the belt
    float FIELD(stripeDistance, 0.1f, "m", {0.001, 10});

public:
    Vec3 RunPosition() const { return runPosition->Pose().Position(); }
    Quat RunRotation() const { return runPosition->Pose().Rotation(); }
    /// The belt goes on by so many metres.
    void Roll(float way);

private:
    float rolled = 0;  ///< m, of the distance between two stripes
};

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill

namespace Vontra {
using namespace Zan::Mission::MiniGame::TrainerTreadmill;
}
