#pragma once

#include "core/container/Inject.h"
#include "services/content/IDatabaseManager.h"
#include "services/vfx/IVFXManager.h"

namespace Vontra::Zan::Common::StatusEffects {

class StatusEffectStuff;

/// Shows what burns, for the bean that holds it.
class Flames {
public:
    /// At each update of the effect. True the first time: then they begin, and follow the object.
    bool Show(StatusEffectStuff& stuff, Object* burning) const;
    /// False if there were none.
    bool PutOut(const StatusEffectStuff& stuff) const;

private:
    Inject<IDatabaseManager> databaseManager;
    Inject<IVFXManager> vfxManager;
};

}  // namespace Vontra::Zan::Common::StatusEffects
