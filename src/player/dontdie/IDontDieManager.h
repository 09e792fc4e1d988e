#pragma once

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Mission::DontDie {

/// Holds the player in god mode.
class IGodPatron {
public:
    virtual ~IGodPatron() = default;
};

/// Offers the player to stay alive.
class IDontDieManager : public virtual IBean {
public:
    /// Whether an offer opened: then he doesn't die now, and `noAction` is called if he refuses it.
    virtual bool TrySavePlayer(Action<void()> noAction) = 0;
    /// Nothing hurts him.
    virtual bool IsGodMode() const = 0;
    virtual void AddGodPatron(IGodPatron& patron) = 0;
    virtual void RemoveGodPatron(IGodPatron& patron) = 0;
};

}  // namespace Vontra::Zan::Mission::DontDie

namespace Vontra {
using namespace Zan::Mission::DontDie;
}
