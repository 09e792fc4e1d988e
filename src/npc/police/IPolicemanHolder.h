#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Police {

ENUM(PolicemanType, Car = 0, Npc = 1, NpcInVehicle = 2, Helicopter = 3, Tank = 4, Aircraft = 5)
ENUM(PursuitType, None, OnGround, FromAbove)

/// Someone of the police, or a vehicle with one in it.
struct Policeman {
    IDPosition IdPosition;
    PolicemanType Entity{};
};

/// A manager with policemen among those that it looks after.
class IPolicemanHolder : public virtual IBean {
public:
    /// Puts those that live into the list, in place of what was there.
    virtual void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const = 0;
    /// Sends a policeman after the player. False when he doesn't go, or does already.
    virtual bool MakePolicemanActive(int ID) = 0;
    /// Also of a vehicle with one in it, alive or dead.
    virtual bool IsIDPoliceman(int ID) const = 0;
    /// How its policemen are after the player: who flies doesn't find him, nor take the place of others. All others go
    /// about their day.
    virtual PursuitType GetPursuit() const { return PursuitType::None; }
};

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
