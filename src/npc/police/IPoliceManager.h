#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/math/Vec3.h"
#include "npc/police/Criminal.h"
#include "world/district/CarForSpawn.h"

namespace Vontra::Zan::Mission::Police {

struct PoliceEvent : BaseEvent {};
struct PoliceStarsChangeEvent : PoliceEvent {};           ///< CurrentStars
struct PolicePlayerInSearchRadiusEvent : PoliceEvent {};  ///< PlayerInSearchRadius
struct PoliceEventParametrs {
    int CurrentStars = 0;
    bool PlayerInSearchRadius = false;
};

/// Counts the player's crimes: points for each, and stars for the points. The more stars, the more come after him.
class IPoliceManager : public virtual IBean, public virtual IEventController<PoliceEvent, PoliceEventParametrs> {
public:
    /// None of them appears before the player's eyes within so many metres.
    static constexpr float NoticedWithin = 250;

    virtual int CurrentCriminalStars() const = 0;
    virtual int MaxCriminalStars() const = 0;
    virtual int CurrentCriminalPoints() const = 0;
    virtual int MaxCriminalPoints() const = 0;
    virtual void ChangeCriminalPoints(int amount) = 0;
    virtual void ResetCriminalPoints() = 0;
    /// Frozen, he is innocent whatever he does.
    virtual void ToggleFreezeCriminalPoints(bool status) = 0;
    virtual bool IsCriminalPointsFreezed() const = 0;

    /// `injuredID` is -1 when nobody was hurt.
    virtual void PlayerCreateCriminal(Criminal criminalType, int injuredID, Vec3 positionCriminal) = 0;
    virtual Vec3 SearchCriminalPosition() const = 0;  ///< where they look for him
    virtual bool PlayerInSearchRadius() const = 0;
    /// Someone of the police, or a vehicle with one in it.
    virtual bool IsIDCop(int ID) const = 0;

    // Whoever fills the city asks for one of the police before anything else. Nothing when none is to come now.
    virtual const CarForSpawn* NeedSpawnPoliceCar() = 0;
    virtual const std::string* NeedSpawnPolicePedestrian() = 0;
    virtual const CarForSpawn* NeedSpawnPoliceHelicopter() = 0;
    virtual const CarForSpawn* NeedSpawnPoliceTank() = 0;
};

}  // namespace Vontra::Zan::Mission::Police

namespace Vontra {
using namespace Zan::Mission::Police;
}
