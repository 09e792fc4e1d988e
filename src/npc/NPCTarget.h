#pragma once

#include "combat/fraction/FractionType.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::NPC {

ENUM(NPCTargetState, Passive = 0, Active = 1, InVehicle = 2)  ///< he fights or not; the player sits in something

/// Someone who could be attacked.
struct NPCTarget {
    int ID = 0;
    Object* Transform = nullptr;  ///< null: there is no target
    Vec3 ShootOffset;             ///< from there to where one aims
    FractionType Fraction{};
    NPCTargetState TargetState{};
    double FoundTime = -1;  ///< s of game time

    explicit operator bool() const { return Transform != nullptr; }
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
