#pragma once

#include "core/container/Inject.h"
#include "services/content/IDatabaseManager.h"
#include "services/vfx/IVFXManager.h"

namespace Vontra::Zan::Common::StatusEffects {

struct BurningStatusEffectInfo;
class StatusEffectStuff;

/// Shows what burns, for the bean that holds it.
class Flames {
public:
    /// At each update of the effect. The first time they begin, and follow the object: then the answer is its record.
    const BurningStatusEffectInfo* Show(StatusEffectStuff& stuff, Object* burning) const;
    /// False if there were none.
    bool PutOut(const StatusEffectStuff& stuff) const;

private:
    Inject<IDatabaseManager> databaseManager;
    Inject<IVFXManager> vfxManager;
};

}  // namespace Vontra::Zan::Common::StatusEffects
