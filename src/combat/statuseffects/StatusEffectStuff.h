#pragma once

#include <memory>
#include <string>

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Global::VFX {
struct ParentedVFXParameters;
}

namespace Vontra::Zan::Common::StatusEffects {

/// One effect that someone has. Whoever holds him keeps in it what he shows of it.
class StatusEffectStuff {
public:
    StatusEffectStuff(std::string statusEffectType, int targetID, int ownerID)
        : StatusEffectType(std::move(statusEffectType)), TargetID(targetID), OwnerID(ownerID) {}
    virtual ~StatusEffectStuff() = default;

    const std::string StatusEffectType;
    const int TargetID, OwnerID;  ///< who has it, who did it
};

class BurningStatusEffectStuff final : public StatusEffectStuff {
public:
    using StatusEffectStuff::StatusEffectStuff;
    std::shared_ptr<Global::VFX::ParentedVFXParameters> StateEffectParameters;  ///< the flames; null: not shown yet
    Vec3 LastHitPos;                                                            ///< where the fire hurts
};

}  // namespace Vontra::Zan::Common::StatusEffects

namespace Vontra {
using namespace Zan::Common::StatusEffects;
}
