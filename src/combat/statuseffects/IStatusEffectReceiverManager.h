#pragma once

#include "combat/universaldialing/IDialableManager.h"

namespace Vontra::Zan::Common::StatusEffects {

class StatusEffectStuff;

class IStatusEffectReceiverManager : public virtual IDialableManager {
public:
    virtual void UpdateStatusEffect(StatusEffectStuff& stuff) = 0;
    virtual void RemoveStatusEffect(StatusEffectStuff& stuff) = 0;
};

}  // namespace Vontra::Zan::Common::StatusEffects

namespace Vontra {
using namespace Zan::Common::StatusEffects;
}
