#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::StatusEffects {

struct StatusEffectInfo;

/// Lets things burn.
class IStatusEffectManager : public virtual IBean {
public:
    /// One more; those that the target has already begin anew.
    virtual void AddStatus(const std::string& statusEffectType, int targetID, int ownerID) = 0;
    virtual void RemoveStatusEffect(int id) = 0;
    virtual void RemoveAllTargetStatusEffects(int targetID) = 0;
    virtual const StatusEffectInfo* GetInfo(const std::string& statusEffectType) const = 0;  ///< or null
};

}  // namespace Vontra::Zan::Common::StatusEffects

namespace Vontra {
using namespace Zan::Common::StatusEffects;
}
