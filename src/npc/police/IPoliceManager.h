#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Police {

// clang-format off
/// What the police don't like.
ENUM(Criminal, MeleeHitNPC = 0, MeleeHitCar = 10, RangeHitNPC = 20, RangeHitCar = 30, RangeHitEmpty = 31,
     KnockNPCOnCar = 40, KnockCarOnCar = 50, KillNPC = 60, KillCar = 70, EjectNPCFromVehicle = 80, ATMHacking = 90,
     TryAccidentWithNPC = 100)
// clang-format on

struct PoliceEvent : BaseEvent {};
struct PoliceStarsChangeEvent : PoliceEvent {};           ///< CurrentStars
struct PolicePlayerInSearchRadiusEvent : PoliceEvent {};  ///< PlayerInSearchRadius
struct PoliceEventParametrs {
    int CurrentStars = 0;
    bool PlayerInSearchRadius = false;
};

/// Counts the player's crimes.
class IPoliceManager : public virtual IBean, public virtual IEventController<PoliceEvent, PoliceEventParametrs> {
public:
    virtual int CurrentCriminalStars() const = 0;
    virtual int MaxCriminalStars() const = 0;
    virtual void PlayerCreateCriminal(Criminal criminalType, int injuredID, Vec3 positionCriminal) = 0;
    virtual void ResetCriminalPoints() = 0;
    virtual bool IsIDCop(int ID) const = 0;
};

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
