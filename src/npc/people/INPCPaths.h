#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::NPC {

class NPCController;

/// Finds ways for all of them, one after another.
class INPCPaths {
public:
    virtual ~INPCPaths() = default;
    /// The answer comes later, to PathCalculated. Of several questions only the last one is answered.
    virtual void AsyncGetPathToTarget(NPCController& controller, Vec3 targetPoint) = 0;
    /// Whether nothing is between the two places, both near the ground.
    virtual bool IsWayFree(Vec3 from, Vec3 to) const = 0;
};

}  // namespace Vontra::Zan::Mission::NPC
