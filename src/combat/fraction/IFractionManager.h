#pragma once

#include "combat/fraction/FractionType.h"
#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Fraction {

ENUM(Relation, Hostile = 0, Neutral = 1, Friendly = 2)

/// Who is whose friend.
class IFractionManager : public virtual IBean {
public:
    virtual Relation GetRelation(FractionType firstFraction, FractionType secondFraction) const = 0;
    /// Below 0 they like the player less. Kept from game to game.
    virtual void ChangePlayerRelation(FractionType fraction, float value) = 0;
};

}  // namespace Vontra::Zan::Mission::Fraction

namespace Vontra {
using namespace Zan::Mission::Fraction;
}
