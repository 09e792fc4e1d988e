#pragma once

#include <vector>

#include "combat/shoot/BodyPartType.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::PlayerShoot {

/// A part of something that can be hit. Its root has the id.
class Hittable final : public Component {
    DECLARE_COMPONENT()
    BodyPartType FIELD(bodyPartType);
    std::vector<Vec3> FIELD(posibleHitPositions, {Vec3()}, "m");

public:
    BodyPartType GetBodyPartType() const { return bodyPartType; }
    void SetBodyPartType(BodyPartType newType) { bodyPartType = newType; }
    /// Where to aim at.
    Vec3 RandomHitPosition() const;
};

}  // namespace Vontra::Zan::Mission::PlayerShoot

namespace Vontra {
using namespace Zan::Mission::PlayerShoot;
}
